namespace Tideward.Features.Pilots;

/// <summary>Opens the page on one pilot's file in place of the list.</summary>
/// <param name="isShare">She is another player's: she can be looked at, and no more.</param>
/// <param name="page">Where the file was opened from, and where its back button leads.</param>
public sealed record CharacterShowData(ProtoGirl protoGirl, bool isShare, int page)
{
    public const int FromHangar = 3, FromBase = 4;
}

/// <summary>
/// The player's pilots, all on one rope, and the file of the one that is tapped. Its data is a <see cref="CharacterShowData"/>,
/// or <see cref="SharePilot"/> or <see cref="ChangePilot"/> when another page wants a pilot picked.
/// </summary>
public sealed class CharacterPage : OLUIPage<CharacterUI>
{
    public const string SharePilot = "chat_pilot", ChangePilot = "change_pilot";

    public CharacterPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/CharacterUI/CharacterUI";

    /// <summary>What the page is used for.</summary>
    public PickingMode shareMode { get; private set; }

    /// <summary>The data that the page was opened with. It is kept for the pages that lead back to that file.</summary>
    public CharacterShowData? characterShowData { get; private set; }

    /// <summary>The list is shown, for its own sake.</summary>
    public bool isNormalMode => data is null && (gameObject is null || !ui.IsBackInFile);

    public override void Refresh()
    {
        if (data is not null || !ui.IsBackInFile)
            characterShowData = data as CharacterShowData;
        shareMode = data switch
        {
            SharePilot => PickingMode.ForChat,
            ChangePilot => PickingMode.ForHome,
            _ => PickingMode.None,
        };
        base.Refresh();
    }

    public override void StepBack() => ui.GoBack();

    public override void StepOn() => ui.GoOn();
}

/// <summary>What a pilot is picked for.</summary>
public enum PickingMode
{
    None,
    ForChat,
    ForHome,
}
