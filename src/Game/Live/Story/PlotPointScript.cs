using Engine.Skeletons;

namespace Game.Live;

/// <summary>One scene of the story: a stage set, and the shots that are played on it in order.</summary>
public sealed class PlotPointScript : DataAsset
{
    [Authored(Required = true)] public PlotPointStage stage = null!;
    [Authored] public PlotPointShot[] shots = [];

    /// <summary>The name of the asset without its bundle.</summary>
    public string ShortName => Name[(Name.LastIndexOf('/') + 1)..];

    /// <summary>Everybody who appears in any shot.</summary>
    public IReadOnlyList<Skeleton> AllActors =>
        field ??= [.. shots.SelectMany(shot => shot.blocking).Select(entry => entry.actor).OfType<Skeleton>().Distinct()];

    /// <summary>
    /// Warns of every name that the set or an actor does not know. The content check fails on these warnings; the game plays
    /// the script all the same, as well as it can.
    /// </summary>
    protected override void OnLoaded()
    {
        foreach (var (shotIndex, shot) in shots.Index())
        {
            ExpectKnown(shot, "camera angle", shot.cameraAngle, stage.AngleNames);
            foreach (var (index, entry) in shot.blocking.Index())
            {
                ExpectKnown(entry, "mark", entry.mark, stage.MarkNames);
                ExpectKnown(entry, "mark", entry.endMark, stage.MarkNames);
                if (entry.actor is null)
                    entry.Warn($"Null actor data found in script {ShortName} at shot {shotIndex} blocking {index}.");
                else if (entry.HasAnimation)
                    ExpectKnown(entry, "animation", entry.animation, entry.actor.Animations.Select(known => known.Name));
            }
        }
    }

    private static void ExpectKnown(LocatedRecord record, string what, string name, IEnumerable<string> known)
    {
        if (name.Length > 0 && !known.Contains(name))
            record.Warn($"There is no {what} \"{name}\".{Spelling.Suggest(name, known)}");
    }
}
