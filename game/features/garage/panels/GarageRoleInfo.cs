/*
 * Fills a panel with the figures of one pilot and her mecha. SetRoleInfo shows her as she is, and
 * SetPreviewRoleInfo shows her in the mecha of another pilot, with a warning about suits that
 * would come off. Both end in Show, which leaves the portrait and attributes to ShowPilot and the
 * weapon to ShowWeapon, and writes the battle shares itself. The power is passed in, because the
 * two ways in get it differently: one reads the stored figure, the other works it out from the
 * pieces.
 */
using System.Globalization;

namespace Tideward.Features.Garage;

/// <summary>All figures of a pilot and her mecha, beside the bar with her pieces.</summary>
public sealed class GarageRoleInfo : BaseUI
{
    private const float ShapeSeconds = 0.5f;
    private const int ShapeScale = 50;

    private const int SuitOffText = 10070513, OwnerText = 10070516;

    /// <summary>In a battle no unit dodges more often than this.</summary>
    private const float MostDodged = 0.75f;

    /// <summary>Another pilot for this mecha; and folds the panel away with the bar.</summary>
    [Part] public Button btn_pilot = null!, btn_completion = null!;

    [Part] private PilotCell icon = null!;
    [Part] private Label girlName = null!, englishName = null!, lv = null!, kind = null!, suitOff = null!;
    [Part] private IconSwitcher professionType = null!;
    [Part] private BattlePoint power = null!;
    [Part("Shape")] private GarageProperties graphical = null!;
    [Part] private Node weapon = null!;
    [Part] private Image weaponIcon = null!;
    [Part] private Label weaponType = null!, weaponDistance = null!;
    [Part] private Label weaponDamage = null!, weaponBulletNum = null!, weaponReload = null!;
    [Part] private Label attribute1 = null!, attribute2 = null!, attribute3 = null!, attribute4 = null!, attribute5 = null!;
    [Part] private Label crit = null!, critDamage = null!, hit = null!, dodge = null!, reduceAtk = null!, reduceCrit = null!;

    /// <summary>
    /// An id without a pilot in the data leaves the panel as it was. A pilot without a mecha is
    /// shown with power 0.
    /// </summary>
    public void SetRoleInfo(int id)
    {
        if (DataCenter.Data.Girls.GetValueOrDefault(id) is not { } pilot)
            return;
        suitOff.Text = "";
        Show(pilot, WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0);
    }

    /// <summary>What a pilot would make of the mecha that another one drives, while the player decides whether to let her.</summary>
    public void SetPreviewRoleInfo(int id, int driver)
    {
        // She already drives it, so nobody would change mecha and no suit would come off.
        // SetRoleInfo also clears a warning left by an earlier preview.
        if (id == driver)
        {
            SetRoleInfo(id);
            return;
        }

        // Both change mecha, and each leaves her suit.
        var pilots = new[] { driver, id }.Select(each => DataCenter.Data.Girls[each]).ToList();
        // The names of those of the two whose mecha has its suit activated now: none, one or both.
        var suited = pilots.Where(each => WidgetGroupTools.GetWidgetGroup(each) is { IsActivated: true })
            .Select(each => DatasManager.Get<GirlData>(each.Id)?.Name).ToList();
        // The names are joined first, then put into the owner text, and the result into the
        // warning. With nobody suited the label is emptied.
        suitOff.Text = suited.Count == 0 ? ""
            : DataTools.GetLanguageString(SuitOffText, DataTools.GetLanguageString(OwnerText, string.Join('、', suited)));
        // The order of the list matters here: 0 is the present driver, who gives the mecha, and 1
        // is the pilot who would take it.
        var wouldDrive = pilots[1].Driving(pilots[0].WidgetGroupId);
        Show(wouldDrive, DataTools.GetPowerWith(wouldDrive, WidgetGroupTools.GetWidgetDictionary(wouldDrive)!.Values));
    }

    private void Show(ProtoGirl pilot, int itsPower)
    {
        if (DatasManager.Get<GirlData>(pilot.Id) is not { } row)
            return;
        ShowPilot(pilot, row);
        // The id tells the counter whether this is still the same pilot. For her the number counts
        // up or down and shows the difference; for another it appears at once.
        power.Show(itsPower, pilot.Id);
        ShowWeapon(WidgetGroupTools.GetWidgetDictionary(pilot)?.GetValueOrDefault(WidgetType.Weapon));

        var stats = FiveStats.Of(pilot);
        graphical.DOAttributes(stats.Ratios, ShapeSeconds, ShapeScale);
        graphical.SetText(stats.Labels);

        var values = new MechArmorPropertyService(pilot);
        Write(crit, values.GetPropValue("总暴击几率"));
        // The value is what a critical hit adds to a plain one, so 0.5 is written as 150%.
        Write(critDamage, values.GetPropValue("总暴击伤害") + 1);
        Write(hit, values.GetPropValue("总命中几率"));
        // The label stops where battle does: a total of 0.9 is written as 75%.
        Write(dodge, Math.Min(MostDodged, values.GetPropValue("总闪避几率")));
        Write(reduceAtk, values.GetPropValue("总减伤加成"));
        Write(reduceCrit, values.GetPropValue("总暴抗几率"));
    }

    private void ShowPilot(ProtoGirl pilot, GirlData row)
    {
        icon.Show(pilot);
        girlName.Text = row.Name;
        englishName.Text = row.EnglishName.ToUpperInvariant();
        lv.Text = $"LV {pilot.Level}";
        professionType.SelectIndex = (int)row.ProfessionType;
        kind.Text = $"{NameOf(row.ProfessionType)}・{NameOf(DataTools.GetProfessionDistance(row.ProfessionType))}";

        var values = new GirlPropertyService(pilot);
        attribute1.SetNumber(values.GetPropValue("总坚韧"));
        attribute2.SetNumber(values.GetPropValue("总忍耐"));
        attribute3.SetNumber(values.GetPropValue("总技巧"));
        attribute4.SetNumber(values.GetPropValue("总操控"));
        attribute5.SetNumber(values.GetPropValue("总反应"));
    }

    private void ShowWeapon(ProtoWidget? piece)
    {
        weapon.Active = piece is not null;
        if (piece is null || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
            return;
        weaponIcon.Sprite = Game.Load<Sprite>(row.Icon);
        weaponType.Text = NameOf(row.EquipSubType);
        weaponDistance.Text = NameOf(row.DistanceType);
        weaponDamage.SetNumber(new WidgetPropertyService(piece).GetPropValue("部件战斗力"));
        var handling = WeaponHandling.Of(piece, row);
        weaponBulletNum.Text = handling.IsEndless ? "MAX" : $"{handling.Clip}";
        weaponReload.Text = handling.Speed.ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Takes a share, not a percentage: 0.1234 becomes 12.34% and 0.5 becomes 50%. The invariant
    /// culture keeps the decimal point the same in all languages.
    /// </summary>
    private static void Write(Label label, float share) =>
        label.Text = (share * 100).ToString("0.##", CultureInfo.InvariantCulture) + "%";

    private static string NameOf(Enum value) => DatasManager.DataUtils.GetEnumString(value) ?? "";
}
