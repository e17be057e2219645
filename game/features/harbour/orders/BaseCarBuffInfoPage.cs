/*
 * Lists each bonus that acts in one room, together with its giver. The page's data is the room's
 * place; RefreshData finds the room there, and BaseCarManager.HelpIn supplies pairs of pilot and
 * effect. The list hands each pair to a BuffCell, where a null pilot stands for a blueprint.
 */
namespace Tideward.Features.Harbour;

/// <summary>Everything that helps the work in a room, and where it comes from. Shown with the room's place.</summary>
public sealed class BaseCarBuffInfoPage : OLUIPage<BaseCarBuffInfoUI>
{
    public BaseCarBuffInfoPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarBuffInfoUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class BaseCarBuffInfoUI : BaseUI
{
    private const int BlueprintsText = 10012019;

    [Part] private Button btnClose = null!;
    [Part] private LoopList loopList = null!;

    public override void RefreshData(object? data)
    {
        // Without a place, or with no room there, the list stays as it was.
        if (data is not int pos || BaseCarManager.GetProtoMCVRoomByPos(pos) is not { } room)
            return;
        loopList.ResetPosition();
        loopList.data = BaseCarManager.HelpIn(room).ToList();
    }

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        // Unboxing needs exactly this tuple type, so a change to the pairs that HelpIn returns has
        // to be repeated here.
        loopList.DataChangeCallback = (cell, item) =>
            cell.Get<BuffCell>()!.Show(((ProtoGirl? Pilot, MCVGirlSkillEffectData Effect))item);
    }

    internal static string NameOf(ProtoGirl? pilot) =>
        pilot is null ? DataTools.GetLanguageString(BlueprintsText) : DatasManager.Get<GirlData>(pilot.Id)!.Name;
}

/// <summary>One bonus, and the pilot or blueprint that gives it.</summary>
public sealed class BuffCell : Component
{
    [Part] private Image icon = null!, portrait = null!;
    [Part] private Label who = null!, effectDesc = null!, value = null!;
    [Part] private Node plans = null!;

    public void Show((ProtoGirl? Pilot, MCVGirlSkillEffectData Effect) help)
    {
        icon.Sprite = Game.Load<Sprite>(help.Effect.BuffIconType);
        (portrait.Node.Active, plans.Active) = (help.Pilot is not null, help.Pilot is null);
        // The head is loaded only for a real pilot; for a blueprint the portrait has just been
        // hidden and the plans stand in its place.
        if (help.Pilot is { } pilot)
            portrait.ShowHead(pilot);
        who.Text = BaseCarBuffInfoUI.NameOf(help.Pilot);
        effectDesc.Text = help.Effect.EffectDesc;
        value.Text = $"{help.Effect.GetValue()}%";
    }
}
