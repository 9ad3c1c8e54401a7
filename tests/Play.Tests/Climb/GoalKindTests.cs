using Backend.Definitions;
using Backend.Definitions.Idle;
using Engine.Platform;
using Game.Idle;
using Game.Online.Resources;
using Varrow.Tools.Climb;

namespace Play.Tests.Climb;

public sealed class GoalKindTests
{
    /// <summary>Each has a list of its own. On a goal that is missing from one of them, nobody would count any progress.</summary>
    [Fact]
    public void Client_and_backend_agree_on_which_of_them_counts_a_goal()
    {
        using var game = new ScreenlessGame(ContentFolder.Shipped);
        game.Start();
        var goals = DefinitionCheck.Load(ContentFolder.Shipped).All<StageDefinition>().SelectMany(stage => stage.Goals).ToList();
        goals.ForEach(goal => ResourceCache.Current.FetchBySymbol(goal.Symbol, null));
        game.Await(() => true);

        Assert.NotEmpty(goals);
        Assert.All(goals, goal =>
        {
            var replica = Assert.IsType<GoalArchetype>(ResourceCache.Current.GetCached(goal.Symbol));
            Assert.Equal(goal.IsCountedByServer, replica.IsServerAuthoritative);
        });
    }
}
