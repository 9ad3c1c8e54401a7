using Engine.Skeletons;
using Engine.Tweening;
using Game.Collection;

namespace Game.IdleScreen;

public sealed partial class IdleRoomRig
{
    /// <summary>A place for one agent in a room. Somebody who has not joined the guild yet stands there in grey.</summary>
    [Authored]
    public sealed class AgentRig
    {
        private const string IdleAnimation = "Idle";
        private const string CheerAnimation = "Cheer";
        private const float EntranceDelay = 0.5f;
        private const float LongestCheerDelay = 0.25f;

        /// <summary>Up to so many seconds of idling are skipped, so that neighbours do not breathe in step.</summary>
        private const float LongestHeadStart = 3;

        [Authored(Required = true)] public AgentSkeletonAnimation skeletonView = null!;

        /// <summary>Whoever stands here is at home, and is not grey even before joining.</summary>
        [Authored] public bool isResident;

        /// <summary>Says why the agent is grey.</summary>
        [Authored] public SceneObject? greyNotice;

        [Authored] private Vector2 _agentFadeInDelayRange = new(0.3f, 0.7f);

        private RoomAgentLoad? _agentLoad;

        /// <summary>What is moved about the room: the view's parent, with all that goes along.</summary>
        public SceneObject Stand => skeletonView.Owner.Parent!;

        public bool IsGrey
        {
            get;
            private set
            {
                field = value;
                greyNotice?.ActiveSelf = value;
            }
        }

        public bool CanFlicker => !IsGrey && skeletonView.Skeleton is { preferHologram: false };

        private bool IsEmpty => skeletonView.Skeleton is null;

        public static HologramAnimationType FadeInFor(Skeleton asset) =>
            WebSpine.TransformHologramType(HologramAnimationType.HologramFadeIn, asset);

        /// <summary>The place stays empty without a load, and if that has failed.</summary>
        public void SetupSpine(RoomAgentLoad? load)
        {
            _agentLoad?.OnAssetChanged -= OnAssetChanged;
            _agentLoad = load;
            _agentLoad?.OnAssetChanged += OnAssetChanged;

            StopEffects();
            skeletonView.Skeleton = load?.Skeleton;
            Stand.ActiveSelf = !IsEmpty;
            if (load?.Skeleton is not { } skeleton)
                return;

            skeletonView.Restart();
            skeletonView.Advance(Dice.Range(0, LongestHeadStart));
            skeletonView.Transform.Position = new Vector2(0, skeleton.worldOffset);
            skeletonView.Transform.Scale = new Vector2(skeleton.worldScale);

            IsGrey = !isResident && !load.IsAgentOwned;
            var delay = Dice.Range(_agentFadeInDelayRange.X, _agentFadeInDelayRange.Y);
            if (!IsGrey)
                skeletonView.PlayCurveAnimationAfterDelay(delay, FadeInFor(skeleton), hideBeforeAnimate: true);
            else
                UseTintedMaterial(doWipe: true);
        }

        /// <summary>The agent appears in colour, makes an entrance and goes on with an animation.</summary>
        /// <param name="duration">For about so many seconds, and then it idles. With 0, for good.</param>
        public void PlayFancyReveal(string animation = IdleAnimation, float duration = 0)
        {
            if (skeletonView.Skeleton is not { } skeleton)
                return;

            StopEffects();
            Stand.ActiveSelf = true;
            skeletonView.PlayCurveAnimation(FadeInFor(skeleton));
            if (skeleton.Animations is not [var entrance, ..])
                return;

            skeletonView.Play(entrance.Name, times: 1, EntranceDelay);
            if (duration > 0 && skeleton.Find(animation) is { Length: > 0 } repeated)
                skeletonView.Enqueue(animation, (int)MathF.Ceiling(duration / repeated.Length));
            skeletonView.Enqueue(duration > 0 ? IdleAnimation : animation, SkeletonView.Endless);
        }

        /// <summary>Greys the agent for a while, or ends that while.</summary>
        public void playHologram(bool start)
        {
            if (skeletonView.Skeleton is { } skeleton)
                skeletonView.PlayCurveAnimation(start || IsGrey ? HologramAnimationType.GreyOut : FadeInFor(skeleton));
        }

        public Routine FadeOut() => skeletonView.PlayCurveAnimationThenHide(HologramAnimationType.HologramFadeOut);

        /// <summary>Greys the agent, at once or with a wipe.</summary>
        public void UseTintedMaterial(bool doWipe) =>
            skeletonView.PlayCurveAnimation(doWipe ? HologramAnimationType.GreyOutFadeIn : HologramAnimationType.GreyOut);

        /// <summary>Walks the agent from one end of the room to the other.</summary>
        /// <param name="reach">How far each end lies from the room's middle.</param>
        public Tween MoveAcrossRig(float duration, bool leftToRight, float reach)
        {
            var end = leftToRight ? reach : -reach;
            Stand.Transform.Position = Stand.Transform.Position with { X = -end };
            Stand.Transform.Scale = Vector2.Abs(Stand.Transform.Scale) * new Vector2(leftToRight ? 1 : -1, 1);
            return Stand.Transform.MoveXTo(end, duration);
        }

        public void CheckForAppear()
        {
            if (IsGrey && _agentLoad is { IsAgentOwned: true })
                PlayFancyReveal();
        }

        public void Cheer()
        {
            if (!IsEmpty && !IsGrey && skeletonView.Current?.Name != CheerAnimation)
                skeletonView.Play(CheerAnimation, times: 1, Dice.Range(0, LongestCheerDelay));
        }

        private void OnAssetChanged() => SetupSpine(_agentLoad);

        private void StopEffects()
        {
            IsGrey = false;
            skeletonView.StopAllRoutines();
            skeletonView.StopAllCurveAnimation();
        }
    }
}
