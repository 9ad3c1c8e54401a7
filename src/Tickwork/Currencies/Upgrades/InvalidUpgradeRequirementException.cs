namespace Tickwork;

/// <summary>A level's price asks for nothing, or less.</summary>
public class InvalidUpgradeRequirementException(string message) : UpgradeException(message);
