using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: the shop.</summary>
public sealed class ShopPanel : UnfinishedPanel
{
    public static void OpenWith(Action? backAction, Action? onOpened, string? focusOnStore) =>
        UIMgr.Current.GotoPanel<ShopPanel>();
}
