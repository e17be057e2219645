using Tideward.Features.Building;
using Tideward.Features.Garage;

namespace Tideward.Features.Strength;

/// <summary>Something that makes a team stronger for nothing but the walk there.</summary>
public enum Remedy : byte
{
    None,

    /// <summary>
    /// Full stores, for which no crate, dock or order can bring a piece. Unless one waits, what she has helps more.
    /// </summary>
    Room,

    /// <summary>A closed crate in the stores. What is in it can't be weighed yet.</summary>
    Crate,

    /// <summary>A finished piece that waits at the works.</summary>
    Dock,

    /// <summary>Somebody without a team is stronger than one of these.</summary>
    Bench,

    /// <summary>Better pieces that nobody wears.</summary>
    Gear,

    /// <summary>Shells that could strengthen what they wear.</summary>
    Shells,

    /// <summary>A new piece from the works.</summary>
    Order,
}

/// <summary>
/// What to do next for a team that is too weak. The lesson before a stage, the question whether to set out and the page of a defeat
/// all ask it, so that each goes on where another has stopped.
/// </summary>
public static class WayUp
{
    /// <summary>It fights for the story.</summary>
    public const int FirstTeam = 1;

    private static int walker;

    /// <summary>Whether the player is on it. She is led on until nothing is left.</summary>
    public static bool IsWalked { get; private set; }

    /// <summary>Who is to become stronger.</summary>
    public static int Team => IsWalked ? walker : FirstTeam;

    /// <summary>Whether she has lost her last fight.</summary>
    public static bool IsBeaten { get; set; }

    static WayUp() => World.Resetting += () => IsWalked = IsBeaten = false;

    /// <summary>She begins. A team other than the first has lost, or is about to.</summary>
    public static void Walk(int team) => (IsWalked, walker) = (true, team);

    /// <summary>She has turned to something else.</summary>
    public static void Leave() => IsWalked = false;

    /// <summary>The first thing that is worth a walk. No other door lets her through while somebody lacks a piece.</summary>
    public static Remedy NextFor(UnusedStrength team) =>
        IsHangarOpen && team.HasBare ? Remedy.Gear
        : RoomToMake.IsAwaited ? Remedy.Room
        : CrateFor(team) is not null ? Remedy.Crate
        : HasPieceToFetch ? Remedy.Dock
        : InTheHangar(team) is not Remedy.None and var remedy ? remedy
        : RoomToMake.IsNeeded ? Remedy.Room
        : Outfitting.CountFor(team) > 0 ? Remedy.Order
        : Remedy.None;

    /// <summary>What promises the most there, if that is worth a walk.</summary>
    public static Remedy InTheHangar(UnusedStrength team) => IsHangarOpen && team.IsWorthAWalk
        ? new[] { Remedy.Bench, Remedy.Gear, Remedy.Shells }.MaxBy(team.GainOf)
        : Remedy.None;

    /// <summary>A recruit who is stronger than somebody of the team should not stay at home, however strong that is.</summary>
    public static Remedy OnTheBench(UnusedStrength team) =>
        IsHangarOpen && team.IsMuch(team.GainOf(Remedy.Bench)) ? Remedy.Bench : Remedy.None;

    /// <summary>The next step of a player who has begun: whatever is left where she is comes first.</summary>
    public static Remedy GoingOn(UnusedStrength team)
    {
        var inHangar = IsHangarOpen ? FirstOf(team) : Remedy.None;
        if (inHangar != Remedy.None && (team.HasBare || OLUIPage.GetUIPage<GaragePage>() is not null))
            return inHangar;
        if (RoomToMake.IsAwaited || (inHangar == Remedy.None && RoomToMake.IsNeeded))
            return Remedy.Room;
        if (CrateFor(team) is not null)
            return Remedy.Crate;
        if (HasPieceToFetch)
            return Remedy.Dock;
        var isAtTheWorks = OLUIPage.GetUIPage<RecruitWidgetPage>() is not null;
        return (isAtTheWorks || inHangar == Remedy.None) && Outfitting.CountFor(team) > 0 ? Remedy.Order : inHangar;
    }

    public static ButtonOpenType DoorTo(Remedy remedy) => remedy switch
    {
        Remedy.Crate => ButtonOpenType.Warehouse,
        Remedy.Room or Remedy.Dock or Remedy.Order => ButtonOpenType.Develop,
        Remedy.Bench or Remedy.Gear or Remedy.Shells => ButtonOpenType.Mecha,
        _ => default,
    };

    /// <summary>A title, a dress or a gift would not win a fight.</summary>
    public static ProtoItem? CrateFor(UnusedStrength team)
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Warehouse))
            return null;
        return (
            from stack in DataCenter.Data.Items.Values
            let box = DatasManager.TryGet1<ItemData>(stack.Id)
            where stack.Num > 0 && box?.IfCanUse == true
            orderby BoxChoice.IsOfPieces(box)
            select (stack, box)).FirstOrDefault(each => DataTools.JudgeBackpackItemCanUse(each.stack.Id) && HelpsToWin(each.box)).stack;

        bool HelpsToWin(ItemData box) => box.UsedGetType is UsedGetType.GetItem or UsedGetType.GetPilot or UsedGetType.DropItems
            or UsedGetType.RandomPropertyWidget or UsedGetType.ChooseCustomGift
            || (box.UsedGetType == UsedGetType.ChooseOptionalGift && BoxChoice.Helps(box, team));
    }

    private static bool HasPieceToFetch =>
        DataTools.CheckButtonOpen(ButtonOpenType.Develop) && DataTools.JudgeBuild() && !DataTools.JudgeBackPackVolume();

    /// <summary>It stays closed while a squad of the player is on a stage map.</summary>
    private static bool IsHangarOpen =>
        DataTools.CheckButtonOpen(ButtonOpenType.Mecha) && DataTools.GetFightingStageIndex() == 0;

    /// <summary>In the order in which nothing has to be done twice.</summary>
    private static Remedy FirstOf(UnusedStrength team) =>
        team.HasBare ? Remedy.Gear
        : team.Changes.Count > 0 ? Remedy.Bench
        : team.Underdressed is not null ? Remedy.Gear
        : team.Owed is not null ? Remedy.Shells
        : Remedy.None;
}
