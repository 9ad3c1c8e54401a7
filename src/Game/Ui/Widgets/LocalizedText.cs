namespace Game.Ui;

/// <summary>For a label whose key code chooses. One whose key never changes needs only <see cref="Text.Key"/>.</summary>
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
