namespace Game.Ui;

/// <summary>Shows a text whose key code chooses. A label whose key never changes needs only <see cref="Text.Key"/>.</summary>
public sealed class LocalizedText : Component
{
    [Authored] public string Key = "";

    public void SetKey(string key)
    {
        Key = key;
        Refresh();
    }

    /// <summary>The label follows changes of language by itself from then on.</summary>
    public void Refresh()
    {
        if (Owner.Get<Text>() is not { } label)
            return;

        label.Value = "";
        label.Key = Key;
    }

    protected override void OnFirstFrame() => Refresh();
}
