using Engine.Drawing;
using Game.Online.Platform.Events;

namespace Game.Live;

public sealed partial class EventThresholdPanel
{
    /// <summary>The bar that runs along the list of thresholds. Each has the same width, whatever its score.</summary>
    [Authored]
    public sealed class ProgressBar
    {
        /// <summary>How far the empty part reaches under the round end of the filling.</summary>
        private const float Overlap = 10;

        [Authored(Required = true)] public Transform parent = null!;
        [Authored(Required = true)] public Transform filling = null!;
        [Authored(Required = true)] public Transform empty = null!;
        [Authored(Required = true)] public CanvasGroup group = null!;
        public int leftPad = 20;
        public int widthPerThreshold = 300;

        /// <summary>The filling stops this far short of a threshold until that is reached.</summary>
        public int skipArea = 20;

        public void Set(IReadOnlyList<EventReward> rewards, double score, int nextTier)
        {
            Log.Info(FormattableString.Invariant($"Event Threshold Set Progress: {score} next tier:{nextTier}"));
            parent.Resize(Axis.Horizontal, WidthUpTo(rewards.Count));
            var fraction = nextTier < rewards.Count
                ? EventThresholdProgress.Fraction(score, nextTier == 0 ? 0 : rewards[nextTier - 1].min, rewards[nextTier].min)
                : 0;
            SetFill(WidthUpTo(nextTier) + fraction * (widthPerThreshold - skipArea));
        }

        public void SetFill(float width)
        {
            filling.SizeOffset = new Vector2(width, 0);
            empty.Stretch(new Edges(width - Overlap, 0, 0, 0));
        }

        public void Show(bool show) => group.Alpha = show ? 1 : 0;

        private float WidthUpTo(int tiers) => leftPad + tiers * widthPerThreshold;
    }
}
