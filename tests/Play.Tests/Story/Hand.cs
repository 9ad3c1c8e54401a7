using Engine.Hosting;
using Game.Live;

namespace Play.Tests.Story;

/// <summary>Plays a fight with the mouse at the pace of a person: takes time to aim, and less to click again.</summary>
internal sealed record Hand(double SecondsToAim, double SecondsToRepeat)
{
    public static readonly Hand Slow = new(1.15, 0.36), Fair = new(0.7, 0.24), Quick = new(0.45, 0.16);

    /// <param name="afterClick">Called just after each click.</param>
    public void Play(HeadlessHost host, BossFight fight, Action? afterClick = null)
    {
        host.RunUntil(() => fight.IsPlaying);
        while (fight.IsPlaying)
        {
            // The latest to come will stay the longest.
            var target = fight.enemyManager.activeEnemies.LastOrDefault(IsWorthAShot);
            host.Run(target is null ? 0.05 : SecondsToAim);
            while (target is not null && IsWorthAShot(target))
            {
                host.Click(target.myCollider.WorldCenter);
                afterClick?.Invoke();
                if (target.IsDead)
                    break;

                host.Run(SecondsToRepeat);
            }
        }

        bool IsWorthAShot(Enemy enemy) => fight.IsPlaying && !enemy.IsDead && enemy.WaveIndex == fight.CurrentWaveIndex;
    }
}
