using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A template or data asset in the form that bundles hold, which <see cref="TemplateLoader"/> reads.
/// </summary>
/// <param name="Bytes">The whole of it.</param>
/// <param name="Type"><see cref="SceneObject"/>, or the class of the data asset.</param>
/// <param name="Assets">What it refers to outside of itself; each path once a type.</param>
/// <param name="Classes">Whose fields it sets.</param>
public sealed record PackedTemplate(byte[] Bytes, Type Type, IReadOnlyList<AssetLink> Assets, IReadOnlyCollection<Type> Classes);

/// <summary>A reference to an asset by its path and the type it is wanted as.</summary>
public readonly record struct AssetLink(string Path, Type Type);
