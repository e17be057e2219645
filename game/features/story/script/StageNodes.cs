namespace Tideward.Features.Story;

/// <summary>Characters enter. The lists run side by side.</summary>
public sealed class DialogCreateDialogRole : DialogAction
{
    public enum roleStyle
    {
        Normal,

        /// <summary>The character is somewhere else, and is seen on a screen.</summary>
        Radio,
    }

    /// <summary>In <see cref="skins"/>: the character's own look, and the skin that the player has her wear.</summary>
    public const int OwnSkin = 1, WornSkin = -1;

    /// <summary>
    /// In <see cref="animationState"/>: the character walks in unless the background changes too; or she is simply there.
    /// </summary>
    public const int UsualEntry = 0, NoEntry = 1;

    /// <summary>A negative id stands for the same character as its positive.</summary>
    public List<int> roleids = [];

    /// <summary>Slots 0 and 1 are on the left, 2 and 3 on the right.</summary>
    public List<int> pos = [];

    /// <summary>
    /// A character beyond the end of these four lists walks to her slot's place, in person and in her own look.
    /// </summary>
    public List<roleStyle> styles = [];
    public List<Float2> position = [];
    public List<int> skins = [];
    public List<int> animationState = [];

    public int BGM;

    /// <summary>0 keeps the background.</summary>
    public int BackgroundID;

    public int GetAnimationID(int index) => animationState.ElementAtOrDefault(index);
}

/// <summary>Characters leave, and free their slots.</summary>
public sealed class DialogLeaveDialogRole : DialogAction
{
    public List<int> roleid = [];

    /// <summary>With an x of 0 a character is gone at once. One beyond the end of the list walks off.</summary>
    public List<Float2> animationState = [];
}

/// <summary>Characters walk, and come nearer or draw back. The lists run side by side.</summary>
public sealed class DialogRoleControle : DialogAction
{
    public List<int> roleids = [];

    /// <summary>Relative to the middle of the stage. A coordinate of 0 stays as it is.</summary>
    public List<Float2> postion = [];

    public List<float> scale = [];
    public List<float> duration = [];
}

/// <summary>Closes in, pans or shakes the picture.</summary>
public sealed class DialogCameraAction : DialogAction
{
    public const float WholeStage = 5, SamePlace = -1;

    /// <summary>Half the height of the view, so a smaller value is closer. It counts only in a node that is waited for.</summary>
    public float size = WholeStage;

    /// <summary>Where to look, in the same units from the middle of the stage.</summary>
    public float x = SamePlace;

    public float shake;
    public float duration;
}

/// <summary>Changes to the template "dialog_bg_prefab" with that id.</summary>
public sealed class DialogSetBackground : DialogAction
{
    public int BGM;
    public int BackgroundID;
    public bool transition = true;

    /// <summary>0 fades through black; any other fades the old picture out.</summary>
    public int transitionType;
}

/// <summary>Plays a state of the background's own graph: a lamp goes out, a door opens.</summary>
public sealed class DialogChangeBackground : DialogAction
{
    public string state = "";
}

/// <summary>Says where and when the scene plays. The hour also sets the light out of doors.</summary>
public sealed class DialogPlace : DialogAction
{
    public string place = "";
    public string time = "";
    public int hour = 12;
}

/// <summary>Puts a monster or a mecha in the middle of the scene; without a name, takes it away.</summary>
public sealed class DialogStand : DialogAction
{
    public string assetName = "";

    /// <summary>A monster's lamp is out.</summary>
    public bool isDark;

    /// <summary>Whether the figure has been told that it may go. It then plays its "home", which only a few have.</summary>
    public bool isHome;
}
