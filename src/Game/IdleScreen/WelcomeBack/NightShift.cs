using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Shows a generator that ran while the player was away, with the agents who work at it.</summary>
public sealed class NightShift : Component
{
    [Authored(Required = true)] private WebSprite _machine = null!;
    [Authored(Required = true)] private Text _title = null!;
    [Authored] private WebSprite[] _faces = [];

    /// <summary>Shows the generator, or hides if there is none.</summary>
    public void Show(GeneratorArchetype? generator)
    {
        Owner.ActiveSelf = generator is not null;
        if (generator is null)
            return;

        (_machine.ImageRef, _title.Value) = (generator.Icon, generator.Name);
        var members = generator.associatedAgents.Select(id => RootObjectStore.Held<Agent>(id)).OfType<Agent>().ToList();
        foreach (var (index, face) in _faces.Index())
        {
            face.ImageRef = members.ElementAtOrDefault(index)?.Archetype?.Icon;
            face.Owner.ActiveSelf = index < members.Count;
        }
    }
}
