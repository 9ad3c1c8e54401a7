namespace Game.Online.GameServer.Tutorial;

/// <summary>Marks a place in a state's restore commands. The state puts other commands there before it queues them.</summary>
public abstract class RestorePlaceholder : InstantCommand
{
    protected override void Perform() => Log.Warning($"{Info} means nothing outside \"on_restore_commands\".");
}

/// <summary>Stands for the overrides that earlier states have left in force.</summary>
[RegisterTutorialCommand("do_auto_restores")]
public sealed class DoAutoRestoresCommand : RestorePlaceholder;

/// <summary>Stands for the commands with which the state was entered.</summary>
[RegisterTutorialCommand("do_enter_commands")]
public sealed class DoEnterStateCommand : RestorePlaceholder;
