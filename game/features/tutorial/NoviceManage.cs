namespace Tideward.Features.Tutorial;

/// <summary>Keeps the tutorial's bus for as long as its node lives; all handlers go with it.</summary>
public sealed class NoviceManage : Component
{
    protected override void OnCreate()
    {
        NoviceMessageCenter.AddListener(NoviceMsgType.ButtonClick, ButtonClick);
        NoviceMessageCenter.AddListener(NoviceMsgType.RoleLevelUp, RoleLevelUP);
    }

    protected override void OnDestroy() => NoviceMessageCenter.Clear();

    // Lessons read the screen, so neither notice asks for anything.
    private static void ButtonClick(object? data) { }

    private static void RoleLevelUP(object? data) { }
}
