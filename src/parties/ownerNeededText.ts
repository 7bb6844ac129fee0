export const ownerNeededText = "محتاج صلاحية صاحب النشاط عشان تسجل حركة على حساب محظور.";
