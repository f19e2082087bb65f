using Engine;

namespace Quarn;

/// <summary>Marks an object of a model that authors need until the model is finished. It does nothing in the game.</summary>
public class ModelAssetImportLateDeleter : Component;
