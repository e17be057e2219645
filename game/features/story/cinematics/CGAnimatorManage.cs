namespace Tideward.Features.Story;

/// <summary>Runs the opening cinematic. One button continues after each stop, another skips to the first battle.</summary>
public sealed class CGAnimatorManage : Component
{
    public StateMachine[] animator = [];

    [Part] private PushButton btn = null!;
    [Part("Btn_Skip", Optional = true)] private Button? skipBtn = null;

    public void ReStart()
    {
        foreach (var machine in animator)
            machine.Speed = 1;
    }

    protected override void OnStart()
    {
        btn.Clicked += ReStart;
        skipBtn?.OnClick = skip =>
        {
            skip.OnClick = null;
            FloorAbove.Instance.StartStage(DataTools.FirstStage);
        };
    }
}
