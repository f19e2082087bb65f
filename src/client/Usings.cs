// Lists and dictionaries of the framework have the names of .NET's own. They are lenient: bad indices are ignored, an empty list gives
// default values, and its loops also visit what is added meanwhile. Here they are called so.
//
// Fields that came with the system as such lists stay so. In new code they are for what relies on these habits, or is handed to somebody
// who takes them; everything else uses .NET's own.
global using static Quarn.Collections.DictionaryEx;
global using static Quarn.Collections.QuarnExtention;
global using static Quarn.Collections.QuarnListEx;
global using Lenient = Quarn.Collections;
