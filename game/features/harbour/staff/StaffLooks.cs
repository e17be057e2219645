/*
 * Extends UI parts with ways to draw a pilot's head, nature and energy, and the hourly costs in
 * supplies, so that different cells and panels look alike. The methods keep no state and read
 * their rows at each call; ShowNature takes its colour from ColorOf.
 */
namespace Tideward.Features.Harbour;

/// <summary>How a pilot is shown wherever the base lists her.</summary>
public static class StaffLooks
{
    private const float Tired = 0.3f;

    /// <summary>
    /// The colour text needs at least three parts between commas; "255,128" gives white, and parts
    /// after the third are ignored.
    /// </summary>
    extension(BaseCarManager)
    {
        /// <summary>White for none.</summary>
        public static Color ColorOf(MCVNatureIdData? nature) => nature?.Color.Split(',') is [var r, var g, var b, ..]
            ? Color.FromBytes(int.Parse(r), int.Parse(g), int.Parse(b))
            : Color.White;
    }

    extension(Image portrait)
    {
        public void ShowHead(ProtoGirl pilot) => portrait.Sprite = Game.Load<Sprite>(
            (DatasManager.Get<GirlSkinData>(pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(pilot.Id))?.HeadIcon ?? "");

        public void ShowNature(Label name, int nature)
        {
            var row = DatasManager.TryGet1<MCVNatureIdData>(nature);
            portrait.Node.Active = row is not null;
            name.Text = row?.Desc ?? "";
            portrait.Color = BaseCarManager.ColorOf(row);
        }
    }

    extension(SupplyCost[] costs)
    {
        /// <summary>What something takes of each supply in an hour.</summary>
        public void ShowUpkeep(int[,]? takes)
        {
            // Null becomes an empty table, so each supply shows 0. Costs and supplies are paired
            // by position.
            var amounts = Goods.In(takes ?? new int[0, 2]).ToDictionary(goods => goods.Id, goods => goods.Count);
            foreach (var (cost, supply) in costs.Zip(BaseRules.Supplies))
                cost.Show(supply, amounts.GetValueOrDefault(supply));
        }
    }

    extension(Meter bar)
    {
        /// <summary>It turns red when the pilot is tired.</summary>
        public void ShowEnergy(ProtoGirl pilot)
        {
            // A limit of 0 is divided as 1. At 29 of 100 the bar is low, at 30 it is not.
            var share = (float)pilot.Energy / Math.Max(1, pilot.EnergyLimit());
            bar.Value = share;
            bar.Node.Require<Image>("Fill").Sprite = Game.Load<Sprite>(share < Tired ? "ui_bar_low" : "ui_bar_hp");
        }
    }
}
