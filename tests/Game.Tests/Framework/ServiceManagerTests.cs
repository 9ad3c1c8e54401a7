using System.Text;
using Engine;
using Game.Framework;

namespace Game.Tests.Framework;

public sealed class ServiceManagerTests : TestGame
{
    [Fact]
    public void An_unregistered_service_is_an_error_that_names_it()
    {
        Assert.False(ServiceManager.CanResolve<Plain>() || ServiceManager.Exists<Plain>());
        var error = Assert.Throws<InvalidOperationException>(ServiceManager.Resolve<Plain>);
        Assert.Equal("No service found of type Plain", error.Message);
    }

    [Fact]
    public void A_registration_is_replaced_only_on_request_and_then_not_disposed()
    {
        var first = Provide(new Plain());
        ServiceManager.Provide(new ServiceContainer<Plain>(new Plain()), overrideExisting: false);
        Assert.Same(first, ServiceManager.Resolve<Plain>());

        var second = Provide(new Plain());
        ServiceManager.OnTeardown();
        Assert.Equal((false, true), (first.IsDisposed, second.IsDisposed));
    }

    [Fact]
    public void A_lazy_service_is_made_on_first_use_survives_scenes_and_is_made_again_when_destroyed()
    {
        ServiceManager.Provide(new LazyComponentServiceResolver<Part>());
        Assert.Equal((true, false), (ServiceManager.CanResolve<Part>(), ServiceManager.Exists<Part>()));

        var first = ServiceManager.Resolve<Part>();
        Assert.Equal(("/Services/Part", Runtime.Scenes.Persistent), (first.Owner.Path, first.Owner.Scene));

        first.Owner.DestroyNow();
        Assert.False(ServiceManager.Exists<Part>());
        Assert.True(ServiceManager.Resolve<Part>().IsAlive());
    }

    [Fact]
    public void A_scene_service_that_dies_late_leaves_its_successor_registered()
    {
        var (older, newer) = (Spawn<InScene>(), Spawn<InScene>());
        older.DestroyNow();
        Assert.Same(newer, ServiceManager.Resolve<InScene>());

        newer.DestroyNow();
        Assert.False(ServiceManager.CanResolve<InScene>());
    }

    [Fact]
    public void Teardown_ends_each_kind_of_service_even_after_one_has_thrown()
    {
        var owner = new SceneObject("App");
        Provide(new Stubborn());
        var plain = Provide(new Plain());
        ServiceManager.Provide(ComponentServiceContainer<Part>.CreateComponent(owner));
        var (part, lazy, inScene) = (ServiceManager.Resolve<Part>(), ProvideComponent<DisablePool>(), Spawn<InScene>());

        ServiceManager.OnTeardown();
        Host.Step();

        Assert.Contains("will not go", Assert.Single(TakeErrors()));
        Assert.True(plain.IsDisposed && part.IsDestroyed && lazy.Owner.IsDestroyed && inScene.IsDisposed && owner.IsAlive());
        var left = new StringBuilder();
        ServiceManager.LogResolvers(left);
        Assert.Equal("InScene -> InScene\n", left.ToString());
    }

    [Fact]
    public void While_the_program_ends_component_services_do_not_exist_and_none_is_made()
    {
        ProvideComponent<DisablePool>();
        ServiceManager.Provide(new LazyComponentServiceResolver<HidePool>());
        (bool, bool, HidePool?)? seen = null;
        Spawn<Part>().Quitting = () => seen =
            (ServiceManager.Exists<DisablePool>(), ServiceManager.CanResolve<HidePool>(), ServiceManager.Resolve<HidePool>());

        Runtime.Quit();
        Assert.True(ServiceManager.Exists<DisablePool>(), "The last frame still has its services.");
        Host.Dispose();

        Assert.Equal((false, false, null), seen);
        Assert.Contains("still resolving service HidePool,", Assert.Single(TakeErrors()));
    }

    private sealed class Plain : IDisposable
    {
        public bool IsDisposed { get; private set; }

        public void Dispose() => IsDisposed = true;
    }

    private sealed class Stubborn : IDisposable
    {
        public void Dispose() => throw new InvalidOperationException("I will not go.");
    }

    private sealed class Part : Component
    {
        public Action? Quitting { get; set; }

        protected override void OnQuit() => Quitting?.Invoke();
    }

    private sealed class InScene : SceneLoadedServiceResolver<InScene>, IDisposable
    {
        public bool IsDisposed { get; private set; }

        public void Dispose() => IsDisposed = true;
    }
}
