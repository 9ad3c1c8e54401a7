namespace Tickwork;

/// <summary>A static record that carries modifier lines.</summary>
public interface IModifierDataCollection : IStaticData
{
    IModifierData[] modifierDatas { get; }
}
