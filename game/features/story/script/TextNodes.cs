namespace Tideward.Features.Story;

/// <summary>What all nodes with a speaker have in common.</summary>
public abstract class DialogTextbox : DialogAction
{
    public enum textboxType
    {
        Portrait,
        Head,

        /// <summary>A box that floats above a speaker of a staged scene, or where its node says.</summary>
        Timeline,
    }

    public enum textboxSkin
    {
        /// <summary>The lower text box; the others are bubbles beside the speaker.</summary>
        Default,
        DefaultRightArrow,

        /// <summary>A shout.</summary>
        Sharp,
    }
}

/// <summary>Lines said by a character who is on the stage, one for each tap.</summary>
public sealed class DialogRoleMessageAction : DialogTextbox
{
    public textboxType textboxtype;
    public textboxSkin textboxskin;

    /// <summary>Empty for the name in the character's row.</summary>
    public string dialogName = "";

    public List<string> msg = [];

    /// <summary>The speaker's character id.</summary>
    public int dialogID;

    /// <summary>A member of <see cref="Mood"/>.</summary>
    public int faceIndex;

    /// <summary>The sound of a line, by its index. A line without one is babbled.</summary>
    public Dictionary<int, int> voice = [];

    /// <summary>For how many more lines the speaker's bubble, or her box in a battle, stays.</summary>
    public int liveCount;

    /// <summary>Of a floating box: its place, and that of its arrow, where a coordinate of 0 keeps the usual one.</summary>
    public Float2 pos, arrowPos;

    public bool arrowDown = true;

    /// <summary>When not 0, a floating box takes no tap, and its first line stays for this many seconds.</summary>
    public float autoPlayTime;
}

/// <summary>Lines in the lower text box without a speaker on the stage: the narrator, a note, a voice.</summary>
public sealed class DialogSpecial : DialogAction
{
    public enum Look
    {
        Narration,
        Radio,
        Note,

        /// <summary>The text is long and short flashes, and a lamp follows it.</summary>
        Lamp,
    }

    public int BGM;

    /// <summary>1 shakes the box.</summary>
    public int dialogAnimationID;

    /// <summary>Empty hides the name plate.</summary>
    public string dialogName = "";

    public List<string> msg = [];

    /// <summary>The box hides after the last line.</summary>
    public bool close = true;

    public Look look;
}

/// <summary>A sheet of paper over the scene, with a stop after each line.</summary>
public sealed class DialogFullScreen : DialogAction
{
    public int BGM;
    public bool middle;
    public bool top;
    public float textPosY;
    public List<string> msg = [];

    /// <summary>The background under the sheet; 0 for the darkened scene.</summary>
    public int background;

    public float startTransitionTime = 0.5f;
    public float endTransitionTime = 0.5f;
    public bool close = true;
}
