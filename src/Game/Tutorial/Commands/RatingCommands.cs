using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Social;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Loads the rating prompt. With "skip_if_rated", it skips the tutorial for a player who has agreed to rate.</summary>
[RegisterTutorialCommand("prepare_ratings_prompt")]
public sealed class PrepareReviewPromptCommand : TutorialCommand
{
    private const float SkipDelay = 0.5f;

    private bool _skipIfRated;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.Serialize("skip_if_rated", ref _skipIfRated);

    public override void Execute(Action callback)
    {
        if (!_skipIfRated || Runtime.Preferences.GetInt(AppReviewManager.RatingAgreedKey, 0) <= 0)
        {
            UIMgr.Current.LoadPanel<ReviewPromptPanel>();
            callback();
            return;
        }

        After(Yielders.Seconds(SkipDelay), () =>
        {
            // In its last state the tutorial is no longer active, and only its remaining commands can be dropped.
            Manager.StateMachineManager.ActiveStateMachine?.Skip();
            if (Manager.HasCommand(this))
                Manager.ClearQueuedCommands(Tutorial);
            callback();
        });
    }
}

/// <summary>Asks the player for a rating, and waits for the answer.</summary>
[RegisterTutorialCommand("ratings_prompt")]
public sealed class ReviewPromptCommand : TutorialCommand
{
    public override bool SupportsImmediateExecution => true;

    public override void Execute(Action callback) =>
        ServiceManager.Resolve<CoroutineService>().StartRoutine(AppReviewManager.LaunchInAppReview(callback));
}
