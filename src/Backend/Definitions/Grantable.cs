using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>A definition that can stand in a reward.</summary>
internal abstract class Grantable(Source source, string rootType, string symbol) : Definition(source, rootType, symbol);
