/*
 * Lets a pilot learn a base skill from a book the player holds. RefreshData takes her id, builds a
 * cell for each kind of book and chooses the first; Choose then shows what it teaches and shuts
 * the use button if she knows it. Using a book asks the server, and success leads through a
 * message to Leave. Leave dispatches MCVSkillChanged and closes the page, also when nothing was
 * learned.
 */
namespace Tideward.Features.Pilots;

/// <summary>A pilot reads one of the books that teach a base skill. Shown with her id.</summary>
public sealed class CharacterMCVSkillAlert : OLUIPage<CharacterMCVSkillAlertUI>
{
    public CharacterMCVSkillAlert()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/CharacterMCVSkillAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_use.Press();
}

/// <summary>The books, and what the chosen one teaches.</summary>
public sealed class CharacterMCVSkillAlertUI : BaseUI
{
    private const int KnownText = 10070801;
    private const int LearntText = 10013147, PutAsideText = 10070802, LearntAsideText = 10070803;

    [Part] public Button btn_close = null!, btn_use = null!;

    [Part] private Button bgButton = null!;
    [Part] private Node books = null!;
    [Part] private BackPackCell book = null!;
    [Part] private Label itemName = null!, note = null!;
    [Part] private BaseSkillSlot taught = null!;

    private int girlId;
    private ItemData? selectItemData;

    /// <summary>
    /// Looked up anew at each use, so it follows the player's current data.
    /// </summary>
    private ProtoGirl Pilot => DataCenter.Data.Girls[girlId];

    /// <summary>What she learns now is not put to use by itself.</summary>
    private bool HasHandsFull => Pilot.UsedSkillIDs.Count >= ProtoGirl.BaseSkillsInUse;

    /// <summary>
    /// A lazy query: each enumeration reads the stock again, and stacks that have run out are
    /// skipped.
    /// </summary>
    public static IEnumerable<ProtoItem> Books() => DataCenter.Data.Items.Values
        .Where(stack => stack.Num > 0 && DatasManager.TryGet1<ItemData>(stack.Id)?.ItemType == ItemType.BaseCarSkillBook);

    public override void RefreshData(object? data)
    {
        girlId = (int)data!;
        UGUITools.ClearChild(books);
        foreach (var stack in Books())
        {
            var cell = UGUITools.CloneUIGameObject(book, books);
            cell.Refresh(stack);
            cell.button.OnClick = _ => Choose(stack.Id);
        }

        // Needs at least one book, as First throws on an empty sequence; the caller checks this
        // before opening the page.
        Choose(Books().First().Id);
    }

    protected override void OnCreate()
    {
        btn_use.Price = Payment.Goods;
        btn_close.OnClick = bgButton.OnClick = _ => Leave();
        btn_use.OnClick = _ =>
        {
            if (selectItemData is not { } chosen)
                return;
            // Chosen before the request, because learning may itself fill her last free place and
            // change the answer.
            var text = HasHandsFull ? LearntAsideText : LearntText;
            ServerManager.GirlLearnSkill(girlId, chosen.ID).successAction = _ => UGUITools.Tell(text, Leave);
        };
    }

    private void Choose(int id)
    {
        selectItemData = DatasManager.Get<ItemData>(id)!;
        // The book's first parameter is the id of the skill it teaches, or 0 if it has none.
        var skill = selectItemData.UsedGetPara.FirstOrDefault();
        var isKnown = Pilot.KnowsBaseSkill(skill);
        itemName.Text = isKnown ? DataTools.GetLanguageString(KnownText, selectItemData.Name) : selectItemData.Name;
        note.Text = HasHandsFull && !isKnown ? DataTools.GetLanguageString(PutAsideText) : "";
        btn_use.Interactable = !isKnown;
        taught.Show(DatasManager.TryGet1<MCVGirlSkillData>(skill));
        // The cell keeps its item id as text, hence the comparison with a string.
        foreach (var cell in books.GetAllBelow<BackPackCell>())
            cell.button.Selected = cell.cellItemDataId == $"{id}";
    }

    private void Leave()
    {
        MessageCenter.Dispatch(MsgType.MCVSkillChanged);
        OLUIPage.ClosePage(page);
    }
}
