// Lists and dictionaries of the framework have the names of .NET's own. They are lenient: bad indices are ignored, an empty list gives
// default values, and its loops also visit what is added meanwhile. Here they are called so.
global using static Quarn.Collections.DictionaryEx;
global using static Quarn.Collections.QuarnExtention;
global using static Quarn.Collections.QuarnListEx;
global using Lenient = Quarn.Collections;
