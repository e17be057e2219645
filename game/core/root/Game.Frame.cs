namespace Tideward.Core;

// What the root object does in every frame.
public sealed partial class Game
{
    private static readonly ShaderName RealTimeValue = "_UnScaleTime";

    /// <summary>Hears <see cref="GameEvent.UPDATE"/> in every frame.</summary>
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    public static event Action OnUpdate
    {
        add => instance.UpdateFun += value;
        remove => current?.UpdateFun -= value;
    }

    public static event Action OnLateUpdate
    {
        add => instance.LateUpdateFun += value;
        remove => current?.LateUpdateFun -= value;
    }

    public event Action? UpdateFun;
    public event Action? LateUpdateFun;

    private Action AnnounceFrame => field ??= () => eventDispatcher.DispatchEvent(GameEvent.UPDATE);

    // Code that others have hooked in may fail, and the alerts and the back key must go on working.
    protected override void OnStep()
    {
        Doze();
        Delay.Count();
        Engine.Scenes.Log.Guard(UpdateFun);
        ShaderValues.Global.Set(RealTimeValue, Clock.RealTime * new Vector4(1 / 20f, 1, 2, 3));
        Engine.Scenes.Log.Guard(AnnounceFrame);
        ShowNextAlert();
        AnswerBackKey();
        AnswerOnwardKeys();
    }

    protected override void OnLateStep()
    {
        LevelOfDetails.CheckFrameRate();
        Engine.Scenes.Log.Guard(LateUpdateFun);
    }
}
