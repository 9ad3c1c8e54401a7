namespace Tickwork;

/// <summary>An entry of a weighted draw.</summary>
public interface IRandomWeighted
{
    int randomWeight { get; }
}
