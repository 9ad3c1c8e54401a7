using System.Collections;
using Engine.Tweening;
using Game.Ads;
using Game.Collection;
using Game.DevConsole;
using Game.Idle;

namespace Game.IdleScreen;

/// <summary>Somebody has crossed a room with a present, or has been stopped by a tap.</summary>
public delegate void RoamingEnd(bool isOver, bool wasTapped);

// The floating ad: an agent walks through the room, which wavers meanwhile.
public sealed partial class IdleRoomRig
{
    private const string WalkAnimation = "Walk_Cycle_Alt";

    /// <summary>The walk is so much longer than the offer, for its ends lie outside the room.</summary>
    private const float WalkExtraSeconds = 2;

    [Authored(Required = true)] public AgentRig roamingAgent = null!;

    /// <summary>How far to the left and right of the room's middle the walk begins and ends.</summary>
    [Authored] public float walkReach;

    private Tween? _floatingIdleMoveTween;
    private Routine? _glitch;
    private Routine? _visitorFade;
    private bool _alreadyShowingFloatingAd;

    /// <returns>False if somebody is on the way already, or nobody could be loaded.</returns>
    public bool PlayRoamingAgentReveal(IdleGeneratorUI generatorUI, float duration, RoamingEnd? onRoamingAgentComplete)
    {
        if (_alreadyShowingFloatingAd)
        {
            VexorConsole.Current.Log("Floating Ad already playing");
            return false;
        }

        if (_loadInfo?.GetRoamingAgent() is not { Skeleton: not null } load || generatorUI.floatingAdButton is not { } banner)
            return false;

        _alreadyShowingFloatingAd = true;
        _visitorFade?.Stop();
        _glitch?.Stop();
        _glitch = StartRoutine(Glitch(duration));

        roamingAgent.SetupSpine(load);
        roamingAgent.PlayFancyReveal(WalkAnimation, duration);
        _floatingIdleMoveTween = roamingAgent.MoveAcrossRig(duration + WalkExtraSeconds, leftToRight: true, walkReach)
            .WhenDone(() => End(wasTapped: false));

        banner.Show(duration + WalkExtraSeconds);
        banner.button.Interactable = true;
        banner.button.Clicked.Clear();
        banner.button.Clicked.Add(() =>
        {
            _visitorFade = StartRoutine(FadeVisitor());
            ClickFloatingAd(banner, generatorUI);
            End(wasTapped: true);
        });
        return true;

        void End(bool wasTapped)
        {
            ResetRoamingAgent();
            onRoamingAgentComplete?.Invoke(isOver: true, wasTapped);
        }
    }

    public void ResetRoamingAgent()
    {
        _floatingIdleMoveTween?.Stop();
        _alreadyShowingFloatingAd = false;
        if (_visitorFade is not { IsDone: false })
            roamingAgent.SetupSpine(null);
        if (_glitch is not { IsDone: false })
            return;

        _glitch.Stop();
        SetGlitching(false);
    }

    private static void ClickFloatingAd(FloatingAdButton banner, IdleGeneratorUI row)
    {
        VexorConsole.Current.Log("Clicked Floating Ad Button");
        banner.button.Interactable = false;
        banner.button.Clicked.Clear();
        banner.OnClick();

        if (TickworkService.Current.ServerContent.floatingAd is not { } ad)
            return;
        if (ad.showPopup)
            FloatingAdPopupPanel.OpenWith(ad, row);
        else
            FloatingAdPopupPanel.CollectReward(ad, useMultiplier: false, row, adResult: null, failureCallback: null);
    }

    /// <summary>A visitor who has been tapped does not vanish at once.</summary>
    private IEnumerator FadeVisitor()
    {
        yield return roamingAgent.FadeOut();
        roamingAgent.SetupSpine(null);
    }

    private IEnumerator Glitch(float seconds)
    {
        SetGlitching(true);
        yield return Wait.Seconds(seconds);
        SetGlitching(false);
    }

    private void SetGlitching(bool isGlitching)
    {
        leftAgent.playHologram(isGlitching);
        rightAgent.playHologram(isGlitching);
        PlayCurveAnimation(isGlitching ? HologramAnimationType.HologramConstant : HologramAnimationType.Stop, null);
    }
}
