using Game.IdleScreen;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Shell;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Turns the arrow of <see cref="AutoHighlighting"/> on for a stage.</summary>
[RegisterTutorialCommand("auto_highlight")]
public sealed class AutoHighlightCommand : InstantCommand
{
    private int _stageIndex;

    public override void Serialize(IStreamSerializer s) => s.Serialize("stage_index", ref _stageIndex);

    protected override void Perform() => AutoHighlighting.EnableForStage(_stageIndex);
}

/// <summary>Scrolls the idle screen to a room: 0 is the office, 1 the first generator.</summary>
[RegisterTutorialCommand("scroll_to_room")]
public sealed class ScrollToRoomCommand : InstantCommand
{
    private int _roomIndex;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.Serialize("room_index", ref _roomIndex);

    protected override void Perform() => UIMgr.Current.FindPanelIfExists<IdlePanel>()?.ScrollToRoom(_roomIndex);
}

/// <summary>Has an entry of the head-up display show from another stage than usual.</summary>
[RegisterTutorialCommand("override_hud_reveal")]
public sealed class OverrideHudRevealCommand : InstantCommand
{
    private string _target = "";
    private bool _permanent;
    private int? _stageIndex;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("target", ref _target);
        s.Serialize("permanent", ref _permanent);
        var index = _stageIndex ?? 0;
        if ((s.isLoading || _stageIndex is not null) && s.Serialize("stage_index", ref index))
            _stageIndex = index;
    }

    protected override void Perform() => UIMgr.Current
        .LoadPanel<MainHUDPanel>(display => display.OverrideRevealStage(_target, _stageIndex, _permanent));
}
