namespace Tideward.Map;

/// <summary>
/// The skills that are taken along. Before the start they stand at the edge, where no landing place can be; during play at the
/// foot, beside the ammunition of the squad that would use them.
/// </summary>
public sealed class NavSkillUI : Component
{
    public bool beforeStart;

    private NavController map = null!;
    private NavSkillButton[] skillButton = [];

    [Part] private Node Slots = null!;
    [Part] private Label roundsLeft = null!;

    public void Attach(NavController controller, Action<int> choose)
    {
        map = controller;
        skillButton = Slots.GetAllBelow<NavSkillButton>(includeInactive: true);
        foreach (var (slot, button) in skillButton.Index())
            button.Attach(map, slot, choose);
    }

    public void Refresh()
    {
        Node.Active = map.SkillAt(0) is not null && beforeStart != MapInfoPage.isBattle;
        foreach (var button in skillButton)
            button.Refresh();
    }

    protected override void OnStep()
    {
        if (map.IsAlive())
            roundsLeft.SetNumber((MapInfoPage.isBattle ? map.SelectedNavPlayer?.CurBulletNumber : null)
                ?? NavPlayer.totalBulletNumber);
    }
}

/// <summary>
/// A place for one skill. Before the start, a press chooses which one. During play it is aimed: by a drag onto the map, or by a
/// press here and another there.
/// </summary>
public sealed class NavSkillButton : Component
{
    private NavController map = null!;
    private int slot;
    private MapSkillData? skill;
    private bool isDragged;

    [Part(".")] private Button button = null!;
    [Part] private Image Icon = null!;
    [Part] private Label Text = null!, wait = null!;

    public void Attach(NavController controller, int place, Action<int> choose)
    {
        (map, slot) = (controller, place);
        button.OnSwitch = _ =>
        {
            if (!MapInfoPage.isBattle)
                choose(slot);
            else if (IsAimed)
                map.CancelSkill();
            else
                map.AimSkill(slot);
        };
        button.OnClickExit = _ =>
        {
            if (!MapInfoPage.isBattle)
                return;
            map.AimSkill(slot);
            isDragged = IsAimed;
        };
    }

    private bool IsAimed => skill is not null && map.AimedSkill?.Index == skill.ID;

    public void Refresh()
    {
        skill = map.SkillAt(slot);
        Node.Active = skill is not null;
        Icon.Sprite = skill is null ? null : Game.Load<Sprite>(skill.SkillIcon);
        Text.Text = skill?.Name ?? "";
    }

    protected override void OnStep()
    {
        if (!map.IsAlive())
            return;
        if (isDragged && !Input.PointerHeld)
        {
            // She has thought better of it, and brought it back.
            if (IsAimed && button.Box.Contains(Input.Pointer))
                map.CancelSkill();
            isDragged = false;
        }

        var left = map.SecondsLeft(slot);
        wait.Node.Active = left > 0;
        wait.SetNumber((int)MathF.Ceiling(left));
        button.Interactable = !MapInfoPage.isBattle || map.CanCall(slot);
        button.Selected = IsAimed;
    }
}

/// <summary>The skills that a map offers for one of the places.</summary>
public sealed class SkillPanel : Component
{
    private const float HeadHeight = 74, OfferHeight = 70;

    [Part] private Node Offers = null!;
    [Part] private Button offerTemplate = null!, CloseButton = null!;

    public void Show(NavController map, int slot, Action chosen)
    {
        Node.Active = true;
        CloseButton.OnClick = _ => Node.Active = false;
        Offers.DestroyChildren();
        Node.Get<Box>()!.Height = HeadHeight + OfferHeight * map.OfferedSkills.Count();
        foreach (var skill in map.OfferedSkills)
        {
            var offer = UGUITools.CloneUIGameObject(offerTemplate, Offers);
            offer.Selected = map.SkillAt(slot) == skill;
            offer.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(skill.SkillIcon);
            offer.Node.Require<Label>("Text").Text = skill.Name;
            offer.Node.Require<Label>("words").Text = skill.SkillDescribe;
            offer.OnClick = _ =>
            {
                map.TakeSkill(slot, skill);
                Node.Active = false;
                chosen();
            };
        }
    }
}
