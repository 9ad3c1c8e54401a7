using Game.Framework;
using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: the shop.</summary>
public sealed class ShopPanel : UnfinishedPanel
{
    public static void OpenWith(Action? backAction, Action? onOpened, string? focusOnStore) =>
        ServiceManager.Resolve<UIMgr>().GotoPanel<ShopPanel>();
}
