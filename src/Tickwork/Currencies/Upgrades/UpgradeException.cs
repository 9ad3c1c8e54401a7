namespace Tickwork;

/// <summary>An upgrade that cannot be carried out.</summary>
public class UpgradeException(string message, Exception? innerException = null) : Exception(message, innerException);
