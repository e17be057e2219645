namespace Tideward.Features.Story;

/// <summary>One node of a story script. Its class says what it does.</summary>
public abstract class DialogAction
{
    /// <summary>One successor, or one for each option of a choice. 0, or an index past the last node, ends the script.</summary>
    public List<int> nextNodeList = [0];

    /// <summary>Whether a camera, a background or a staged scene that goes on holds the script until it is done.</summary>
    public bool wait = true;
}

/// <summary>As the first node, with type 1, it opens the page without a transition.</summary>
public sealed class DialogActionType : DialogAction
{
    public int type = 1;
}

/// <summary>Plays music or an effect; an id below 1 stops the music.</summary>
public sealed class DialogSoundAction : DialogAction
{
    public int BGM;
}

/// <summary>A pause.</summary>
public sealed class DialogWaitTime : DialogAction
{
    public float waitTime;
}

/// <summary>Leads to its second successor once the sea is back.</summary>
public sealed class DialogLaterAction : DialogAction;

/// <summary>The reader's choice among at most five story texts.</summary>
public sealed class DialogOption : DialogAction
{
    public const int MostOptions = 5;

    public List<string> option = [];
}

/// <summary>The card that closes a chapter. Skipping a script that ends with it leads to the card.</summary>
public sealed class DialogChapterEndAction : DialogAction
{
    public string chapterNmae = "";
}
