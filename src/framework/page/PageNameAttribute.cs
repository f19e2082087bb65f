using System;

namespace Quarn;

/// <summary>Marks a parameter that names a page to open, so that what is written there is checked against the page data.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class PageNameAttribute : Attribute;
