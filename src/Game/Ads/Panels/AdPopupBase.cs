using System.Collections;
using Game.Ui;

namespace Game.Ads;

/// <summary>Base class of a popup that offers an ad. Its watch button waits a moment for an ad to load.</summary>
public abstract class AdPopupBase : UIPanel
{
    /// <summary>The seconds after which the watch button can be used even without an ad.</summary>
    public const float delayAdStatic = 1.5f;

    /// <summary>The watch button.</summary>
    [Authored(Required = true)] public Button confirmButton = null!;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        HandleConfirmButtonEnable();
    }

    protected void HandleConfirmButtonEnable()
    {
        confirmButton.Interactable = false;
        StartRoutine(HandleConfirmButton());
    }

    private IEnumerator HandleConfirmButton()
    {
        for (var left = delayAdStatic - Time.Delta; !GameAds.IsRewardedAsReady && left > 0; left -= Time.Delta)
            yield return null;
        confirmButton.Interactable = true;
    }
}
