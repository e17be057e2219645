namespace Tideward.Features.Tutorial;

/// <summary>One step of a guide, or one hint in battle: what it points at, what it says, and when it applies.</summary>
public sealed class GuideCommand
{
    public const string Mio = "MIO", Sable = "SABLE";

    public GuideGroup? group;

    /// <summary>Its place in the group, from 1.</summary>
    public int step;

    /// <summary>The number of its <see cref="GuideLineData"/> in the group: that of its step, unless it names another.</summary>
    public int line;

    /// <summary>Without a text there is only the pointer.</summary>
    public string text = "";

    /// <summary>Takes its place while the player uses a gamepad, unless it is empty.</summary>
    public string padText = "";

    /// <summary>A recording of the text; without one the speaker babbles.</summary>
    public int audio;

    /// <summary>The speaker, by her Latin name in the story's roles.</summary>
    public string icon = Sable;

    public Mood face = Mood.Smile;

    /// <summary>For hints only, as are the four below it.</summary>
    public bool stopTime;

    /// <summary>The one control that acts while time stands still.</summary>
    public Component? control;

    /// <summary>The words stand at least so long, however quick the player is. Time goes on meanwhile.</summary>
    public float readingSeconds;

    /// <summary>It gives up after it could be read for so long. Nobody is held up for good by what the fight can be won without.</summary>
    public float patience = float.PositiveInfinity;

    /// <summary>Runs when the hint is over.</summary>
    public Action? end;

    public GuideUI.SkinType skinType = GuideUI.SkinType.Rect;

    /// <summary>The way of the hand: away from the target, or with <see cref="dragToTarget"/> towards it.</summary>
    public Vector2 dragOffest;

    public bool dragToTarget;

    /// <summary>A point of the screen that may move; while there is one, the way of the hand is made to end there.</summary>
    public Func<Vector2?>? dragGoal;

    /// <summary>The side of the target on which the words stand, <see cref="distance"/> away from it.</summary>
    public GuideUI.Direction direction = GuideUI.Direction.Left;

    public float distance = 75;
    public Vector2 offest, panelOffest;

    /// <summary>The size of the frame, as a share of the target's.</summary>
    public Vector2 scale = Vector2.One;

    /// <summary>The step that the group must have reached.</summary>
    public int preCondition = -1;

    public bool blackScreen = true;
    public bool hideInPopup = true;
    public bool hideInEventDisable = true;

    /// <summary>The shade catches taps beside the target.</summary>
    public bool blockRaycast;

    public Func<bool>? condition;

    /// <summary>Asked again at every check. A command without a target shows nothing, and only raises its group's step.</summary>
    public Func<Node?>? target;

    /// <summary>For a target in a scene.</summary>
    public Func<Camera?>? targetCamera;

    /// <summary>They run in addition to what the target does itself.</summary>
    public Action? click, mouseDown;

    /// <summary>Runs when the overlay stops showing this command.</summary>
    public Action? leave;

    /// <summary>The hand leads to a point of the screen.</summary>
    public GuideCommand Towards(Func<Vector2?> goal)
    {
        (skinType, dragGoal) = (GuideUI.SkinType.Drag, goal);
        return this;
    }

    public bool Holds => condition?.Invoke() ?? true;

    public bool HasVisibleTarget => target?.Invoke() is { } node && node.IsAlive() && node.ActiveInTree;
}
