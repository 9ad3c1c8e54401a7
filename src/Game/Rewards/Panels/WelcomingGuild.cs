using Game.Account;
using Game.Collection;

namespace Game.Rewards;

/// <summary>The members who cheer a newcomer: those who joined before, as far as there are places.</summary>
public sealed class WelcomingGuild : Component
{
    /// <summary>The skeletons of the host and the guildmistress, who come whether or not they are members yet.</summary>
    private static readonly string[] Regulars = ["varrow", "dravella"];

    /// <summary>The places, from the newcomer outwards.</summary>
    [Authored(Required = true)] public WebSpine[] places = [];

    public void Welcome(Agent? newcomer)
    {
        var operation = newcomer?.Archetype?.GetContentArchetypeId();
        var guild = (Character.GetFirst()?.collection ?? [])
            .Where(agent => agent.Archetype?.GetContentArchetypeId() == operation)
            .ToList();
        var regulars = Regulars.Where(regular => !guild.Exists(agent => IsSamePerson(agent, regular)));
        Show([.. regulars, .. guild.Where(agent => agent != newcomer).Select(agent => agent.Visuals?.FullResSpine)]);
    }

    /// <summary>Fills the places with these skeletons, and leaves the others empty.</summary>
    public void Show(params string?[] skeletons)
    {
        foreach (var (index, place) in places.Index())
        {
            var skeleton = skeletons.ElementAtOrDefault(index);
            place.Set(skeleton);
            place.Owner.Parent!.ActiveSelf = skeleton is not null;
        }
    }

    /// <summary>An event has members of its own, who may be the same people dressed up: "varrow_spark".</summary>
    private static bool IsSamePerson(Agent agent, string skeleton) =>
        agent.Archetype?.FullResSpine?.StartsWith(skeleton, StringComparison.Ordinal) ?? false;
}
