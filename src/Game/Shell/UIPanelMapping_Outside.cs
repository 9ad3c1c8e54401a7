using Game.Account;
using Game.Ads;
using Game.Store;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// The panels with which the stand-ins for outside parties talk to the player: the advertising network, the offer wall, the
/// social network and the store. A real partner brings its own screens.
/// </summary>
public static class UIPanelMapping_Outside
{
    /// <summary>Adds the rows to the table. Calling it again changes nothing.</summary>
    [UIPanelMappingInit]
    public static void Init()
    {
        Add<PlaybillPanel>();
        Add<ErrandBoardPanel>();
        Add<PassPopup>();
        Add<TillPanel>();
    }

    private static void Add<T>() where T : UIPanel => UIPanelMapping.AddPanel(typeof(T), typeof(T).Name, typeof(T).Name);
}
