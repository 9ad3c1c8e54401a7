namespace Tickwork;

/// <summary>A reward whose amount is drawn between two bounds, both included.</summary>
public interface IRangeRewardData : IRewardData
{
    double min { get; }
    double max { get; }
}
