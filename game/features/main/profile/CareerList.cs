/*
 * Builds a two-level tree of folds from the PlayerInfoData table in OnCreate: one fold for each
 * type, one inside it for each sub-type, and in that a row for each statistic. The folds and the
 * value labels are kept in two lists, which OnEnable walks to unfold everything and to write the
 * current counts without building anything anew. A PlayerPropertyOpenButton keeps its open state
 * in its content node alone, so a tap, OnEnable and Place all change the same thing.
 */
namespace Tideward.Features.Main;

/// <summary>The server's statistics in sections and sub-sections. It opens them all whenever it is shown.</summary>
public sealed class CareerList : BaseUI
{
    [Part(".")] private ScrollView scroll = null!;
    [Part] private PlayerPropertyOpenButton typeListItem = null!, subTypeListItem = null!;
    [Part] private Node playerItem = null!;

    private readonly List<PlayerPropertyOpenButton> folds = [];
    private readonly List<(PlayerInfoData Row, Label Value)> figures = [];

    /// <summary>Which sections are unfolded.</summary>
    public override object? Place
    {
        get => folds.Select(fold => fold.isOpen).ToArray();
        set
        {
            // Matched by position: a section comes first, then its sub-sections, so a saved array
            // fits only while the shown rows keep their grouping and order. Zip stops at the
            // shorter side. OnEnable unfolds everything, so a place set before it is lost.
            foreach (var (fold, isOpen) in folds.Zip((bool[])value!))
                fold.isOpen = isOpen;
        }
    }

    protected override void OnCreate()
    {
        var shown = DatasManager.Gets<PlayerInfoData>().Where(row => row.IsShow == 1);
        foreach (var career in shown.GroupBy(row => row.PlayerInfoType))
        {
            var section = AddFold(typeListItem, scroll.Content.Node, career.Key);
            foreach (var rows in career.GroupBy(row => row.PlayerInfoSubType))
            {
                var subSection = AddFold(subTypeListItem, section, rows.Key);
                foreach (var row in rows)
                    CreateItem(row, subSection);
            }
        }
    }

    protected override void OnEnable()
    {
        foreach (var fold in folds)
            fold.isOpen = true;
        // A statistic without a record from the server reads 0.
        foreach (var (row, value) in figures)
            value.SetNumber(DataCenter.Data.protoPlayerInfo.GetValueOrDefault(row.ID)?.Count ?? 0);
        scroll.Position = Vector2.UnitY;
    }

    /// <summary>Answers with the node that takes what is folded.</summary>
    private Node AddFold(PlayerPropertyOpenButton template, Node parent, Enum kind)
    {
        var fold = UGUITools.CloneUIGameObject(template, parent);
        fold.Node.Name = $"{kind}";
        fold.Node.Require<Label>("title/lbl_title").Text = DatasManager.DataUtils.GetEnumString(kind) ?? "";
        folds.Add(fold);
        return fold.content;
    }

    private void CreateItem(PlayerInfoData row, Node parent)
    {
        var item = UGUITools.CloneUIGameObject(playerItem, parent);
        item.Require<Label>("lbl_title").Text = row.DisplayName;
        figures.Add((row, item.Require<Label>("lbl_Value")));
    }
}

/// <summary>A section of the career list, which a tap on its title folds and unfolds.</summary>
public sealed class PlayerPropertyOpenButton : Component
{
    [Part] internal Node content = null!;
    [Part] private Button title = null!;
    [Part] private Node isOn = null!, isOff = null!;

    public bool isOpen
    {
        get => content.Active;
        set
        {
            content.Active = isOn.Active = value;
            isOff.Active = !value;
        }
    }

    protected override void OnCreate() => title.OnSwitch = _ => isOpen = !isOpen;
}
