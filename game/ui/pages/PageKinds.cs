namespace Tideward.UI;

/// <summary>The layer that a page's view lies on. Only a normal page can enter the back stack.</summary>
[Flags]
public enum UIType
{
    Normal = 1,
    Fixed = 4,
    PopUp = 8,

    /// <summary>The view stays outside the layers.</summary>
    None = 16,
}

/// <summary>What showing a page does to the others.</summary>
public enum UIMode
{
    DoNothing,

    /// <summary>The pages below play their hide animation and are disabled.</summary>
    HideOther,

    /// <summary>Enters the back stack and leaves the others as they are.</summary>
    NeedBack,
    NoNeedBack,

    /// <summary>The views below are switched off, and come back as they were.</summary>
    DisableOther,
}

/// <summary>Whether a page asks for the picture behind its layer to be blurred.</summary>
public enum UICollider
{
    None,
    Normal,
}

/// <summary>How the screen passes from one page to the next.</summary>
public enum UIPageAnimType
{
    None,

    /// <summary>The old picture is frozen and fades out over the new page. Only for pages that cover the others.</summary>
    Fade,
    BlackScreen,
}
