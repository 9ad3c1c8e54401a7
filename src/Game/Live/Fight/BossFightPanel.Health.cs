using Engine.Animation;
using Engine.Tweening;
using Game.Ui;

namespace Game.Live;

// The hit points of the enemies of a boss wave, from the spawn of one until its death.
public sealed partial class BossFightPanel
{
    private const float DrainSeconds = 1;

    [Authored(Required = true)] public UIMaterialFill bossSlider = null!;
    [Authored(Required = true)] public SceneObject bossUI = null!;

    private Tween? _healthTween;

    public void OnEnemySpawned(WaveSetup wave, Enemy enemy)
    {
        if (!wave.config.isBoss)
            return;

        _healthTween?.Stop();
        bossUI.ActiveSelf = true;
        ShowHealth(HealthOf(enemy));
        enemy.OnDamaged += OnBossDamaged;
    }

    private static float HealthOf(Enemy enemy) => (float)enemy.currHP / enemy.maxHP;

    private void HideBossBar()
    {
        _healthTween?.Stop();
        bossUI.ActiveSelf = false;
    }

    private void OnBossDamaged(Enemy boss)
    {
        if (boss.IsDead)
        {
            boss.OnDamaged -= OnBossDamaged;
            HideBossBar();
            return;
        }

        // Most of the way comes early, so that the bar keeps up with a drumming finger.
        _healthTween?.Stop();
        _healthTween = Tween.Between(bossSlider.fillAmount, HealthOf(boss), DrainSeconds, ShowHealth)
            .Eased(Ease.OutExpo).For(this);
    }

    private void ShowHealth(float amount) => bossSlider.SetFill(amount, threshold: 0);
}
