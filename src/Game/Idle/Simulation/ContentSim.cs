using Tickwork;

namespace Game.Idle;

/// <summary>The running operation, whose ascensions are paid by the score of a boss fight.</summary>
public sealed class ContentSim(ContentParameters parameters) : Tickwork.Content(parameters)
{
    public int BossFightScore { get; private set; }

    public void Ascend(int score)
    {
        BossFightScore = score;
        Ascend();
    }
}
