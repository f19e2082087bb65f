namespace Paperlight;

/// <summary>Where a figure stands that is attached to another one.</summary>
public static class StoryCharacterAttachContainerEx
{
    public static StoryCharacterAttachContainer.ContainerItem.Item? Get(this StoryCharacterAttachContainer self, int key, int id) =>
        self.Get(key)?.container.Get(id);
}

/// <summary>Where a figure holds a prop.</summary>
public static class StoryActorPropContainerEx
{
    public static StoryActorPropContainer.ContainerItem.Item? Get(this StoryActorPropContainer? self, int key, int id) =>
        self.Get(key)?.container.Get(id);
}

/// <summary>The steps of the tutorials.</summary>
public static class TutorialFlowContainerEx
{
    public static TutorialFlowContainer.ContainerItem.Item? Get(this TutorialFlowContainer? self, TutorialType key, int id) =>
        self.Get(key)?.container.Get(id);
}

/// <summary>The names that enemies show in place of their cards' own.</summary>
public static class EnemyNameMaskContainerEx
{
    public static EnemyNameMaskContainer.ContainerItem.Item? Get(this EnemyNameMaskContainer? self, string key, int cardid) =>
        self.Get(key)?.container.Get(cardid);
}
