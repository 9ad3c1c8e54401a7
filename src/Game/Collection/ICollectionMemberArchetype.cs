using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Collection;

/// <summary>The definition of something that can be collected: an agent, a costume or a collector.</summary>
public interface ICollectionMemberArchetype : ISerializeIdentifiable, IAgentVisuals, IDisplayableResource, IRarityOwner
{
    /// <summary>The index of the stage in which it can first be had; -1 if no stage gives it.</summary>
    int UnlockStage { get; }

    /// <summary>The portrait and the icon of the reward are one picture.</summary>
    new ImageRef? Icon { get; }
}
