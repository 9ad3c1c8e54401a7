using Game.Bundles;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Starts loading a panel, without opening it.</summary>
[RegisterTutorialCommand("preload_panel")]
public sealed class PreloadPanelCommmand : InstantCommand
{
    private string? _panel;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.Serialize("panel", ref _panel);

    protected override void Perform()
    {
        if (TutorialUtils.FindTypeForName(_panel) is { } type)
            UIMgr.Current.LoadPanel(type);
        else
            Log.Warning($"Could not find panel with name {_panel}");
    }
}

/// <summary>Gets bundles into the download cache, without keeping them loaded.</summary>
[RegisterTutorialCommand("preload_bundles")]
public sealed class PreloadBundlesCommand : InstantCommand
{
    private string[] _bundles = [];

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.SerializeArray("bundles", ref _bundles);

    protected override void Perform()
    {
        foreach (var name in _bundles)
            ServiceManager.Resolve<AssetBundleManager>().LoadAssetBundle(name).Unload();
    }
}
