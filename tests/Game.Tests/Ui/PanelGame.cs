using Game.Bundles;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Game.Tests.Ui;

/// <summary>A <see cref="TestGame"/> that can load the shipped panels from their packed bundles, with no backend.</summary>
public class PanelGame : TestGame
{
    public PanelGame()
    {
        Provide<ErrorLogger>(new ErrorPanel.Logger());
        Panels = Provide(new UIMgr(autoEnterSinglePanel: false));
        Bundles = ProvideComponent<AssetBundleManager>();
        Bundles.Init(new AssetConfig());
        Host.RunUntil(() => Bundles.isReady);
        UIPanelMapping_Game.Init();
        ProvideComponent<AsyncPanelLoader>();
        Spawn<UIKeyInputHandler>();
    }

    public UIMgr Panels { get; }

    public AssetBundleManager Bundles { get; }

    /// <summary>Runs frames until the panel is open and can be used.</summary>
    public T AwaitPanel<T>() where T : UIPanel
    {
        Host.RunUntil(() =>
            Panels.FindPanelIfExists<T>() is { IsOpen: true, canvasGroup: { Interactable: true, BlocksPointer: true } });
        return Panels.FindPanelIfExists<T>()!;
    }
}
