namespace Tickwork;

/// <summary>Something names a record that does not exist.</summary>
public class DataNotFoundException(string message) : DataException(message);
