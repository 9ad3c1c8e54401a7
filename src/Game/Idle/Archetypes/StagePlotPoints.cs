using Game.Bundles;
using Game.Serialization;

namespace Game.Idle;

/// <summary>Which scene of the story plays at which moment of a stage.</summary>
public sealed class StagePlotPoints : ISerializable
{
    public SerializableAssetBundleReference? stage_start;
    public GoalProgressPlotPointRef[]? goal_progress;
    public EventProgressPlotPointRef[]? event_progress;
    public SerializableAssetBundleReference? before_ascension;
    public SerializableAssetBundleReference? stage_end;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("stage_start", ref stage_start);
        s.SerializeArray("goal_progress", ref goal_progress);
        s.SerializeArray("event_progress", ref event_progress);
        s.Serialize("before_ascension", ref before_ascension);
        s.Serialize("stage_end", ref stage_end);
    }

    /// <summary>The scene for when this many goals are completed.</summary>
    public sealed class GoalProgressPlotPointRef : SerializableAssetBundleReference
    {
        public int goals;

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.Serialize("goals", ref goals);
        }
    }

    /// <summary>The scene for when this many thresholds of the event are reached.</summary>
    public sealed class EventProgressPlotPointRef : SerializableAssetBundleReference
    {
        public int thresholds;

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.Serialize("thresholds", ref thresholds);
        }
    }
}
