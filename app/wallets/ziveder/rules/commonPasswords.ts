/** Passwords that many people use and attackers try first. They pass all other rules for a changed password. */
export const COMMON_PASSWORDS: ReadonlySet<string> = new Set(
  `
  !@#123qweQWE !@#QWE123qwe !QAZ1qaz !QAZ2wsx !QAZ@WSX3edc !QAZxsw2 #EDC3edc $RFV4rfv %TGB5tgb
  123!@#qweQWE 123qwe!@#QWE 123qweASD! 1qaz!QAZ 1qaz2wsx!QAZ 1qaz2wsx#EDC 1qaz@WSX 1qaz@WSX3edc
  2wsx#EDC 2wsx@WSX 3edc$RFV 4rfv%TGB 5tgb^YHN 7Hj!kL09 @dm1n1str@t0R @WSX1qaz @WSX2wsx ^YHN6yhn
  Aa!123456 Aa1!Aa1! Aa112233! Aa12345! Aa123456! Aa1234567! Aa12345678! Aa123456@ Aa@123456
  Aaa111!!! Abc!@#123 Abc#1234 Abc123!@# Abc@1234 Abc@12345 Abcd!234 Abcd#1234 Abcd1234! Abcd@123
  Abcd@1234 Abcde123! Abcdef1! Abcdefg1! Adm1n!23 Adm1n1str@tor Adm1n@123 Admin123! Admin@123
  Amanda1! Amanda123! Amanda@123 America1! Andrew1! Andrew123! Andrew@123 Android1! Anthony1!
  Anthony123! Anthony@123 Apple123! Arsenal1! Arsenal123! Arsenal@123 Asd!2345 Asd123!@# Asdf!234
  Asdf1234! Asdf@1234 Asdfgh1! Asdfgh123! Asdfghjkl1! Ashley1! Ashley123! Ashley@123 Autumn1!
  Autumn123! Autumn@123 B1tcoin! B4n@nA77 B@seball1 B@tman123 Bailey1! Bailey123! Baseb@ll1
  Baseball1! Baseball123! Baseball@123 Bitcoin1! Bitcoin123! Blockchain1! Brazil123! Buster1!
  Buster123! C0mput3r! C0mputer! Ch4ngeme! Ch@ng3m3 Ch@ngeme1 Changeme1! Changeme123! Changeme@123
  Charlie1! Charlie123! Charlie@123 Chelsea1! Chelsea123! Chelsea@123 Computer1! Computer123!
  Computer@123 Cookie1! Cookie123! Crypto123! Crypto@123 Daniel1! Daniel123! Daniel@123 Demo1234!
  Demo@123 Diamond1! Diamond123! Diamond@123 Dr@gon123 Drag0n!1 Dragon1! Dragon123! Dragon@123
  Ethereum1! F00tball! Faceb00k! Facebook1! Ferrari1! Ferrari123! Ferrari@123 Flower1! Flower123!
  Flower@123 Footb@ll1 Football1! Football123! Football@123 Freedom1! Freedom123! Freedom@123
  G00gle123! G7r$k2Lq Ginger1! Ginger123! Google@123 Guest123! Guest@123 H3ll0W0rld! H3llo123!
  Hannah1! Hannah123! Hannah@123 Hell0World! Hello@123 HelloWorld1! Hunter1! Hunter123! Il0vey0u!
  Il0veYou! ILoveYou!1 ILoveYou1! Iloveyou1! Iloveyou123! Iloveyou2! Iloveyou@1 India@123
  India@1234 Internet1! Iphone123! J8d^Fs2k Jennifer1! Jennifer123! Jennifer@123 Jessica1!
  Jessica123! Jessica@123 Jordan1! Jordan123! Jordan@123 Joseph1! Joseph123! Joseph@123 Killer1!
  Killer123! Kx7#mQ2v L0v3y0u! L3tm31n! L3tmein! Letm3in! Letme1n! Letmein1! Letmein123!
  Letmein@123 Linux123! Liverpool1! Liverpool123! Liverpool@123 Login123! Login@123 London123!
  M0nkey1! M@ster123 Maggie1! Maggie123! Master1! Master123! Master@123 Matthew1! Matthew123!
  Matthew@123 Michael1! Michael123! Michael@123 Micr0soft! Monkey1! Monkey123! Monkey@123
  Mustang1! Mustang123! Mustang@123 MyPass123! MyPassw0rd! Mypassword1! N2c*Rb5g NewPass1!
  NewPass123! Nicole1! Nicole123! Nicole@123 P0kemon1! P4$$w0rd P4$$word P4ssw0rd! P4ssword!
  P@55w0rd P@55word P@ssw0rd P@ssw0rd! P@ssw0rd1 P@ssw0rd123 P@ssword1 P@ssword123 Pa$$w0rd
  Pa$$w0rd1 Pa$$word1 Pa$$word123 Pakistan@123 Paris2024! Parola123! Pass#123 Pass1234! Pass@123
  Pass@1234 Pass@12345 Pass@w0rd Pass@w0rd1 Pass@word1 Passw0rd! Passw0rd# Passw0rd$ Passw0rd*
  Passw0rd@ Password!1 Password!123 Password!23 Password#1 Password$1 Password*1 Password-1
  Password.1 Password1! Password1# Password1$ Password1* Password1. Password12! Password123!
  Password1234! Password2020! Password2021! Password2022! Password2023! Password2024! Password@1
  Password@123 Passwort1! Passwort123! Pepper1! Pepper123! Phoenix1! Phoenix123! Pokemon1!
  Pokemon123! Pokemon@123 Pr1ncess! Princ3ss! Princess1! Princess123! Princess@123 Qaz!23wsx
  Qaz123!@# Qazwsx!23 Qazwsx1! Qazwsx123! Qazwsxedc1! Qwe!@#123 Qwe123!@# QWEasd123! QWEqwe123!@#
  qweQWE123!@# Qwer!234 Qwer1234! Qwer@1234 Qwerty!1 Qwerty!2 Qwerty!@#123 Qwerty1! Qwerty12!
  Qwerty123! Qwerty123!@# Qwerty123456! Qwerty1@ Qwerty@1 Qwerty@123 Qwertyuiop1! Robert1!
  Robert123! Robert@123 Root1234! Root@123 S3cr3t!! S3cret!1 S3cur1ty! Samantha1! Samantha123!
  Samantha@123 Samsung1! Samsung@123 Secret1! Secret123! Secret@123 Secur1ty! Sh@dow123 Shadow1!
  Shadow123! Shadow@123 Silver1! Silver123! Sp1derman! Spring1! Spring123! Spring2020! Spring2021!
  Spring2022! Spring2023! Spring2024! Spring@123 St@rwars1 Starw@rs1 Summer1! Summer123!
  Summer2020! Summer2021! Summer2022! Summer2023! Summer2024! Summer@123 Sunsh!ne1 Sunsh1ne!
  Sunshine1! Sunshine123! Sunshine@123 Sup3rman! Superm@n1 Superman1! Superman123! Superman@123
  T5&hN8rd Temp1234! Temp@123 Test!234 Test#123 Test1234! Test@123 Test@1234 Thomas1! Thomas123!
  Thomas@123 Tigger1! Tigger123! Tr0ub4dor&1 Tr0ub4dor&3 User1234! User@123 V6m%Ty1h Vietnam@123
  W3lc0m3! W3lc0me! W3lcome! Wallet123! Wallet@123 Welc0me! Welc0me1! Welc0me@1 Welcome1!
  Welcome123! Welcome2020! Welcome2021! Welcome2022! Welcome2023! Welcome2024! Welcome@123
  William1! William123! William@123 Windows10! Winter1! Winter123! Winter2020! Winter2021!
  Winter2022! Winter2023! Winter2024! Winter@123 Wq3$Zx8p X9z!p4Wm Xsw2!qaz xsw2@WSX xsw2XSW@
  Zaq!2wsx ZAQ!2wsx zaq!@WSX1 ZAQ!xsw2 zaq1!QAZ Zaq12wsx! Zaq1@wsx zaq1@WSX zaq1ZAQ! Zxc123!@#
  Zxcv1234! Zxcvbn1! Zxcvbn123! Zxcvbnm1! Zxcvbnm123!
`
    .trim()
    .split(/\s+/),
);
