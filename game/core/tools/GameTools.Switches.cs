/*
 * Connects a settings switch to its pictures and to the actions for on and off. SetValueToggle
 * only subscribes, so nothing is shown or called until the switch changes, and a second call on
 * the same node adds a second handler beside the first.
 */
namespace Tideward.Core;

// The two-state switches of the settings.
public static partial class GameTools
{
    private const string SwitchBackground = "spr_switchbg";

    /// <summary>At each change the switch shows "obj_on" or "obj_off" on the matching background and calls an action.</summary>
    public static void SetValueToggle(Node toggle, string? backgroundName, Action<Node>? onAction, Action<Node>? offAction)
    {
        var button = toggle.Get<CheckButton>() ?? throw new ArgumentException($"{toggle.Path} is no switch.", nameof(toggle));
        button.Changed += on =>
        {
            if (!string.IsNullOrEmpty(backgroundName))
                Game.Load<Sprite>(backgroundName + (on ? "_on" : "_off"), sprite => ShowSwitchBackground(toggle, sprite));
            (on ? onAction : offAction)?.Invoke(toggle);
            // Both nodes must exist, otherwise neither is touched. This runs after the action, so
            // it overrides what the action did to their Active state.
            if (toggle.FindDeep("obj_on") is { } whenOn && toggle.FindDeep("obj_off") is { } whenOff)
            {
                whenOn.Active = on;
                whenOff.Active = !on;
            }
        };
    }

    private static void ShowSwitchBackground(Node toggle, Sprite? sprite)
    {
        if (GetChildComponent<Image>(toggle, SwitchBackground) is { } background)
            background.Sprite = sprite;
        else
            Log.Error(SwitchBackground + " this bg do not exist!");
    }
}
