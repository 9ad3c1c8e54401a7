using Game.Framework;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class BindingTests
{
    private readonly List<string> _heard = [];
    private Binding _binding;

    [Fact]
    public void A_view_follows_only_the_model_it_bound_last()
    {
        var (first, second) = (new Model(), new Model());
        _binding.Bind(first, () => _heard.Add("first"), () => _heard.Add("first gone"));
        first.Update();
        _binding.BindWithoutUpdate(second, () => _heard.Add("second"), () => _heard.Add("second gone"));
        first.Update();
        first.Delete();
        second.Delete();
        second.Update();

        Assert.Equal(["first", "first", "second gone", "second"], _heard);
        Assert.True(_binding.IsBound);
    }

    [Fact]
    public void Binding_to_nothing_unbinds_and_calls_nothing()
    {
        var model = new Model();
        _binding.Unbind();
        _binding.BindWithoutUpdate(model, () => _heard.Add("model"));
        _binding.Bind(null, () => _heard.Add("nothing"));
        model.Update();

        Assert.Empty(_heard);
        Assert.False(_binding.IsBound);
    }

    private sealed class Model : IBindable
    {
        public event BindMethod? OnUpdate;

        public event BindMethod? OnDelete;

        public void Update() => OnUpdate?.Invoke();

        public void Delete() => OnDelete?.Invoke();
    }
}
