namespace Tickwork;

/// <summary>A record is missing or makes no sense.</summary>
public class DataException(string message, Exception? innerException = null) : Exception(message, innerException);
