namespace Tickwork;

/// <summary>A change that the bus applies first and announces afterwards.</summary>
public interface IAction : IEvent
{
    void Do();
}
