using Engine;
using Engine.Animation;
using Engine.Authoring;
using Engine.Particles;
using Engine.Tweening;
using Engine.Widgets;
using Game.Audio;
using Game.Framework;
using Game.Idle;
using Game.Rewards;
using Game.Shell;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

// What a milestone brings: a bonus at once, and a reward that waits to be claimed.
public sealed partial class IdleGeneratorUI
{
    private const float PulseScale = 2, PulseSeconds = 0.25f;

    [Authored(Required = true)] private AntfarmIdleBonusUI _bonusWidget = null!;
    [Authored(Required = true)] private SceneObject _unitRewardObject = null!;
    [Authored(Required = true)] private Button _unitTargetButton = null!;
    [Authored(Required = true)] private NotificationIcon _unitTargetNotification = null!;
    [Authored] private QZSequencer? _unitRewardSequence;
    [Authored] private ParticleEmitter? _unitRewardParticles;
    [Authored] private SoundFX? _rewardEarnedSound;

    private InterestTarget? _thresholdRewardInterestTarget;
    private Tween? _rewardPulse;

    /// <summary>Announces the whole bonus that an agent or an upgrade gives at this level, if the level has raised it.</summary>
    public void TryShowModifierLevel(IModifierDataCollection modifiers, int level)
    {
        foreach (var line in modifiers.modifierDatas)
        {
            var hasGrown = level == 0 || line.GetAmount(level) > line.GetAmount(level - 1);
            if (hasGrown && TryShowBonus(line, line.GetAmount(level), isPermanent: true))
                return;
        }
    }

    /// <summary>Announces what a milestone adds to the ones before it.</summary>
    private void ShowUnitTargetModifier(IModifierDataCollection modifiers, int level)
    {
        foreach (var line in modifiers.modifierDatas)
        {
            var gain = line.GetAmount(level) / (level == 0 ? 1 : line.GetAmount(level - 1));
            if (gain > 1 && TryShowBonus(line, gain, isPermanent: false))
                return;
        }
    }

    private bool TryShowBonus(IModifierData line, double bonus, bool isPermanent)
    {
        if (!line.affectAll && line.modifiableId != _clientGenerator.generatorData.modifiableId)
            return false;

        switch (line.modifierCategoryData)
        {
            case GeneratorSpeedModifierCategoryData:
                _bonusWidget.DoTimeBonus(bonus, isPermanent);
                return true;
            case GeneratorPayoutModifierCategoryData:
                _bonusWidget.DoCoinBonus(bonus, isPermanent);
                return true;
            default:
                return false;
        }
    }

    private void OnUnitTargetReached()
    {
        ShowUnitTargetModifier(_clientGenerator.modifierDataCollection, _clientGenerator.modifierDataIndex);
        UpdatePendingRewards();
        _rewardEarnedSound?.PlayOnce();
        _rewardPulse?.Finish();
        _unitRewardSequence?.PlaySequence();
        _unitRewardParticles?.Play();
    }

    private void UpdatePendingRewards()
    {
        var pending = _serverGenerator.PendingRewards;
        _unitTargetNotification.Owner.ActiveSelf = pending > 0;
        _unitTargetNotification.SetCount(pending);
        _thresholdRewardInterestTarget?.Set(pending > 0);
        _unitRewardObject.ActiveSelf = pending > 0 || !_unitTargetProgress.IsAtMax;
    }

    private void OnCollectUnitTargetRewardsClick()
    {
        if (_serverGenerator.PendingRewards > 0)
            ZinnowRewardMoment.Show(ServiceManager.Resolve<TickworkService>().ServerContent, _serverGenerator.id, null, false);

        _unitRewardSequence?.KillSequence();
        _rewardPulse?.Stop();
        _rewardPulse = new Sequence().For(this)
            .Then(_unitRewardObject.Transform.ScaleTo(PulseScale, PulseSeconds).Eased(Ease.OutQuad))
            .Then(_unitRewardObject.Transform.ScaleTo(1, PulseSeconds));
    }
}
