using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: the building and its rows. It is never open, so there is nothing to bring up to date.</summary>
public sealed class IdlePanel : UnfinishedPanel
{
    public static IdlePanel? IfOpen => null;

    public bool IsProbablyAnimating => false;

    public static void CheckForFloatingAd() { }

    public static void ClearFloatingAd(bool check) { }

    public void WaitForAscensionLoad() { }

    public void OnAscendClicked() { }

    public void SetAdWatchActive(bool active) { }
}
