using Quarn;

namespace Paperlight;

/// <summary>Lets authors look at a character's motions without a stage.</summary>
public class CharacterAnimEventViewer : AnimEventViewer;
