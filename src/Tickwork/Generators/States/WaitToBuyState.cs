namespace Tickwork;

/// <summary>The generator has no unit yet.</summary>
public class WaitToBuyState : GeneratorState
{
    public override bool canBuy => true;
    public override float progress => 0;
}
