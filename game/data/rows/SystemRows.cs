namespace Tideward.Data;

/// <summary>A named value. The code that reads it converts the text.</summary>
public sealed class SystemConfigData : BaseData
{
    public string Key = "";
    public string Value = "";

    /// <summary>For the table's authors only.</summary>
    public string Desc = "";
}

/// <summary>Settings of the program itself; there is only row 1.</summary>
public sealed class GameConfigData : BaseData
{
    /// <summary>Minutes in the background after which the player must log in again.</summary>
    public float backgroundTimeoutLimit = 30;
}

/// <summary>A unit property. Name is the name that formulas use.</summary>
public sealed class PropertyData : BaseData
{
    /// <summary>"int" or "float".</summary>
    public string DateType = "";

    [Localized] public string UiDesc = "";
}

/// <summary>The text shown for a key. Name is the key, such as an enumeration's name followed by a member's number.</summary>
public sealed class KeyToTextData : BaseData
{
    public string EnumerateName = "";
    [Localized] public string ChineseShow = "";
}

/// <summary>What the player reads when the server answers with the error of this id.</summary>
public sealed class ErrorCodeData : BaseData
{
    [Localized] public string Disc = "";
    [Localized] public string Title = "";
    public bool IsShow;
    public string ParaName = "";
    public string Memo = "";
}

/// <summary>A faction's name and its place in the filters.</summary>
public sealed class CampCnNameData : BaseData
{
    public GirlCamp GirlCamp;
    public WidgetCamp WidgetCamp;
    [Localized] public string WidgetCampCn = "";
    public bool IfScreenWidget;
    public bool IfScreenSuit;
    public bool IfScreenGirl;
    public int WidgetArray;
    public int SuitArray;
    public int GirlArray;
}

/// <summary>A text. The store leaves these rows out: texts live in the language resources.</summary>
public class LanguageData : BaseData
{
    public string Text = "";
}

/// <summary>A note of the predecessor's. Its text is the name.</summary>
[LocalizedName]
public sealed class HandoverNoteData : BaseData
{
    /// <summary>Battles of this kind have a rule of their own, which the note tells. It is read before them, and nowhere else.</summary>
    public SceneType SceneType;

    /// <summary>The same of a few battles whose kind doesn't share their rule.</summary>
    [RefersTo(typeof(StageData))] public int[] Stages = [];

    public bool IsRule => SceneType != SceneType.None || Stages is not [];

    public bool IsRuleOf(StageData battle) =>
        SceneType == SceneType.None ? Stages.Contains(battle.ID) : SceneType == battle.SceneType;
}
