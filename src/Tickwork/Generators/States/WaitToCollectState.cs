namespace Tickwork;

/// <summary>A cycle is done, and its payout waits for the player however long that takes.</summary>
public class WaitToCollectState : GeneratorState
{
    public override bool canIncrementGeneratorUnit => true;
    public override bool canCollect => true;
    public override bool canAutomate => true;
    public override float progress => 1;
}
