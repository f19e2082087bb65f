// What the fields of screens call it.
global using PrefabLinker = Quarn.TemplateLinker;
