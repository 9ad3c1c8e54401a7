namespace Game.Online.GameServer;

/// <summary>How many objects of a class a development tool should show.</summary>
public enum EditorWindowExposure { None, FirstInstance, Multi }

public sealed partial class RootObjectStore
{
    /// <summary>Makes a class the replica of the records that the server sends under <paramref name="serverKey"/>.</summary>
    [AttributeUsage(AttributeTargets.Class, Inherited = false)]
    public sealed class RegisterAttribute(string serverKey, EditorWindowExposure exposure = EditorWindowExposure.None)
        : Attribute
    {
        public string serverKey { get; } = serverKey;

        public EditorWindowExposure editorWindowExposure { get; } = exposure;
    }
}
