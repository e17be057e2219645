namespace Tideward.Features.Pilots;

/// <summary>Opens the page on one pilot's file in place of the list.</summary>
/// <param name="isShare">She is another player's: she can be looked at, and no more.</param>
/// <param name="page">Where the file was opened from. For the base, it begins with her life there.</param>
public sealed record CharacterShowData(ProtoGirl protoGirl, bool isShare, int page) : IPurpose
{
    public const int FromHangar = 3, FromBase = 4;

    public bool IsErrand => isShare;
}

/// <summary>
/// The player's pilots, all on one rope, and the file of the one that is tapped. Its data is a <see cref="CharacterShowData"/>,
/// or a <see cref="Picking"/> when another page wants a pilot picked.
/// </summary>
public sealed class CharacterPage : OLUIPage<CharacterUI>, IMenuBarPage
{
    public static readonly Picking SharePilot = new(PickingMode.ForChat), ChangePilot = new(PickingMode.ForHome);

    public CharacterPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/CharacterUI/CharacterUI";

    /// <summary>What the page is used for.</summary>
    public PickingMode shareMode => (data as Picking)?.Mode ?? PickingMode.None;

    /// <summary>A file takes the whole page. A new visit begins with the list, whatever the view still shows.</summary>
    public bool HasMenuBar => !(IsComingBack && gameObject is not null && ui.IsFileOpen);

    /// <summary>Nothing comes between the player and the picture that fills the window.</summary>
    public override bool KeepsItsDay => base.KeepsItsDay || ui is { IsPictureOpen: true };

    public override void StepBack() => ui.GoBack();

    public override void StepOn() => ui.GoOn();
}

/// <summary>The page only serves to pick a pilot.</summary>
public sealed record Picking(PickingMode Mode) : IPurpose
{
    public bool IsErrand => true;
}

/// <summary>What a pilot is picked for.</summary>
public enum PickingMode
{
    None,
    ForChat,
    ForHome,
}
