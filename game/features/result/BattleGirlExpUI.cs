namespace Tideward.Features.Result;

/// <summary>A pilot in her mecha above her experience. The page that shows it writes the labels and fills the bar.</summary>
public sealed class BattleGirlExpUI : BaseUI
{
    [Part] public Label lbl_girlName = null!, lbl_level = null!, lbl_expVal = null!, lbl_addexpVal = null!;
    [Part] public Image spr_expbar1 = null!;
    [Part] public Node eff_levelup = null!;

    [Part] private EquipPreviewUI obj_girlparent = null!;

    /// <summary>Counts <see cref="lbl_expVal"/> up.</summary>
    public TextNumAnimation ExpCounter => lbl_expVal.Node.GetOrAdd<TextNumAnimation>();

    public void SetGirl(int id) => obj_girlparent.Fill(DataCenter.Data.Girls.GetValueOrDefault(id) ?? new ProtoGirl { Id = id });
}
