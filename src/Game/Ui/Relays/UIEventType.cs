namespace Game.Ui;

/// <summary>What a panel tells the animated things inside it.</summary>
public enum UIEventType
{
    Open,
    Close,
}
