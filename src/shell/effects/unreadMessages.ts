import { stores } from "../../books/books.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { useLive } from "../../core/live.ts";
import { unreadMessages } from "../../team/chat/chat.ts";
import { requestedSection } from "../navigation/navigation.ts";

/** Messages of the team that came since the chat was last open. */
export function useUnreadMessages(): number {
  const messages = useLive(stores.chat);
  const seen = useLive(stores.chatSeen);
  const identity = useLive(stores.chatIdentity);
  const self = useLive(loggedInUser)?.id ?? identity.id;
  const isOpen = useLive(requestedSection) === "chat";
  return isOpen ? 0 : unreadMessages(messages, { seen: seen || 0, self });
}
