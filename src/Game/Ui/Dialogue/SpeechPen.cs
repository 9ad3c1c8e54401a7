namespace Game.Ui;

/// <summary>Writes a spoken line at an even pace. Its object, a child of the label, runs ahead of the letters.</summary>
public sealed class SpeechPen : Component
{
    [Authored(Required = true)] private RichTextWriter _writer = null!;
    [Authored] private float _lettersPerSecond = 45;

    /// <summary>The button that shows the rest of the line. It is there only while the pen writes.</summary>
    [Authored] public Button? hurry;

    /// <summary>The button behind <see cref="hurry"/>, which gets the keyboard once the line is whole.</summary>
    [Authored] public Button? next;

    /// <summary>The sign that is there once the line is whole.</summary>
    [Authored] public SceneObject? goOn;

    /// <summary>Writes the line of the label. While the game is paused, all of it is there at once.</summary>
    public void Write()
    {
        _writer.AnimateInText(Time.Scale == 0 ? 0 : _writer.Label.CharacterCount / _lettersPerSecond);
        Follow();
    }

    protected override void OnCreated() => hurry?.Clicked.Add(_writer.Finish);

    protected override void OnLateFrame() => Follow();

    private void Follow()
    {
        Transform.Position = _writer.Label.EndOfVisible;
        var isWriting = _writer.Progress < 1;
        goOn?.ActiveSelf = !isWriting;
        if (hurry is null || hurry.Owner.ActiveSelf == isWriting)
            return;

        hurry.Owner.ActiveSelf = isWriting;
        (isWriting ? hurry : next)?.Select();
    }
}
