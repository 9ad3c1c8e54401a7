namespace Tickwork;

/// <summary>A group of currencies that are equally rare.</summary>
public interface IRarityData : IStaticData;
