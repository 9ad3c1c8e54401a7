using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: the upgrades of all machines.</summary>
public sealed class GeneratorUpgradesPanel : UnfinishedPanel
{
    public static void OpenWith(Action? backAction) =>
        UIMgr.Current.GotoPanel<GeneratorUpgradesPanel>();
}
