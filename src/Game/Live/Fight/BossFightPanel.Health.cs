using Engine.Animation;
using Engine.Tweening;
using Game.Ui;

namespace Game.Live;

/// <summary>Shows the hit points of the enemies of a boss wave, from the spawn of one until its death.</summary>
public sealed class BossHealthBar : Component
{
    private const float DrainSeconds = 1;

    [Authored(Required = true)] public UIMaterialFill bossSlider = null!;
    [Authored(Required = true)] public SceneObject bossUI = null!;

    public void Hide()
    {
        Tween.StopAll(this);
        bossUI.ActiveSelf = false;
    }

    public void OnEnemySpawned(WaveSetup wave, Enemy enemy)
    {
        if (!wave.config.isBoss)
            return;

        Tween.StopAll(this);
        bossUI.ActiveSelf = true;
        SetFill(HealthOf(enemy));
        enemy.OnDamaged += OnBossDamaged;
    }

    private static float HealthOf(Enemy enemy) => (float)enemy.currHP / enemy.maxHP;

    private void OnBossDamaged(Enemy boss)
    {
        if (boss.IsDead)
        {
            boss.OnDamaged -= OnBossDamaged;
            Hide();
            return;
        }

        // Most of the way comes early, so that the bar keeps up with a drumming finger.
        Tween.StopAll(this);
        Tween.Between(bossSlider.fillAmount, HealthOf(boss), DrainSeconds, SetFill).Eased(Ease.OutExpo).For(this);
    }

    private void SetFill(float amount) => bossSlider.SetFill(amount, threshold: 0);
}
