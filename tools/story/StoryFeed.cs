namespace Tideward.Tools;

/// <summary>
/// Turns the writers' scripts into dialog rows, story texts and the triggers of their stages. The scripts of an area are built as
/// soon as one of its stages has a row, and those of a pilot once she has one in <see cref="RoleStoryData"/>; until then they are
/// drafts.
/// </summary>
internal sealed class StoryFeed : TableFeed
{
    private const string Scripts = "world/story";
    private const string Figures = "art/figures.list";
    private const int FirstPilot = 12;
    private const int FirstGuest = 110;
    private const int FirstVoice = 901;
    private const int FirstPortrait = 900000;

    /// <summary>Scripts that pages, challenges and events play by the id that they have themselves.</summary>
    private static readonly string[] OwnIds = ["page_", "d_", "e_"];

    private static readonly string[] Lists = ["pilots", "guests", "speakers", "backgrounds", "cues", "stages", "portraits"];

    /// <summary>The columns of the list of stages, in the order of the last digit of a script's id.</summary>
    private static readonly (string Column, DataTools.DialogTrigger? Trigger)[] Moments =
    [
        ("scene_before", DataTools.DialogTrigger.BeforeEnterStage),
        ("scene_during", null),
        ("scene_after", DataTools.DialogTrigger.AfterBattleSettlement),
        ("scene_later", null),
    ];

    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) =>
    [
        .. sources.Below(Scripts, ".txt"),
        .. sources.Below(StoryArtStep.CastFolder, ".svg"),
        .. sources.All.Where(file => file.Path == Figures || Lists.Any(list => file.Path == $"world/{list}.tsv")),
    ];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        var files = inputs.ToDictionary(file => file.Path);
        if (!files.ContainsKey("world/stages.tsv"))
            return;
        var book = ReadBook(files, tables);
        foreach (var role in book.Roles.Values)
            tables.Add(role, new Origin("world/pilots.tsv"));
        foreach (var file in inputs.Where(StandsAlone))
            tables.Add(new StoryScript(book, tables.Texts, file.Path).Compile(file.ReadText()), new Origin(file.Path));

        FeedStages(WritersList.Read(files["world/stages.tsv"]), tables, Compile);
        var tellers = tables.Rows<RoleStoryData>().Select(story => story.ID).ToHashSet();
        foreach (var entry in WritersList.Read(files["world/portraits.tsv"]))
        {
            var pilot = book.Roles[entry["pilot"]].ID;
            if (!tellers.Contains(pilot))
                continue;
            var part = FirstPortrait + pilot * 100 + int.Parse(entry["no"]) * 10;
            Compile(entry, "scene", part + 1);
            if (entry["scene_after"] != WritersList.None)
                Compile(entry, "scene_after", part + 3);
        }

        DialogActionDatas Compile(WritersList.Entry entry, string column, int id)
        {
            var path = $"{Scripts}/{entry[column]}.txt";
            var file = files.GetValueOrDefault(path) ?? throw entry.Origin.Error($"There is no script {path}.");
            var script = new StoryScript(book, tables.Texts, path).Compile(file.ReadText());
            script.ID = id;
            tables.Add(script, new Origin(path));
            return script;
        }
    }

    /// <summary>
    /// Whether no list names the script. It has an id of its own, by which a page, an event or a battle's script plays it.
    /// </summary>
    internal static bool StandsAlone(SourceFile script) =>
        OwnIds.Any(kind => script.Name.StartsWith(kind, StringComparison.Ordinal));

    /// <summary>The scenes of the stages, and what starts them: a row of their own, or the stage's map.</summary>
    private static void FeedStages(
        IEnumerable<WritersList.Entry> list, TableCompiler tables,
        Func<WritersList.Entry, string, int, DialogActionDatas> compile)
    {
        var stages = tables.Rows<StageData>().ToLookup(stage => stage.StoryTitleNum);
        var maps = tables.Rows<NavData>().ToDictionary(map => map.ID);
        var areas = stages.Select(stage => stage.Key.Split('-')[0]).ToHashSet();
        foreach (var entry in list)
        {
            if (entry["no"].Split('-') is not [var area, var number] || !areas.Contains(area))
                continue;
            foreach (var (index, moment) in Moments.Index().Where(moment => entry[moment.Item.Column] != WritersList.None))
            {
                var script = compile(entry, moment.Column, (int.Parse(area) * 100 + int.Parse(number)) * 10 + index + 1);
                if (moment.Trigger is not { } trigger || stages[entry["no"]].FirstOrDefault() is not { } stage)
                    continue;
                if (!maps.TryGetValue(stage.MapID, out var map))
                    tables.Add(TriggerOf(script, stage, trigger), entry.Origin);
                else if (trigger == DataTools.DialogTrigger.BeforeEnterStage)
                    map.beforeBattleDialog = script.ID;
                else
                    map.afterBattleDialog = script.ID;
            }
        }
    }

    private static DialogueTriggerData TriggerOf(DialogActionDatas script, StageData stage, DataTools.DialogTrigger trigger) =>
        new() { ID = script.ID, StageID = stage.ID, DialogueID = script.ID, TriggerEvent1 = (int)trigger + 1, OnlyOnce = true };

    private static StoryBook ReadBook(Dictionary<string, SourceFile> files, TableCompiler tables)
    {
        var book = new StoryBook();
        AddCast("pilots", FirstPilot);
        book.Crew.UnionWith(book.Roles.Keys);
        AddCast("guests", FirstGuest);

        foreach (var (index, speaker) in List("speakers").Index())
        {
            AddRole(FirstVoice + index, speaker);
            book.Voices[speaker["key"]] = Enum.TryParse<DialogSpecial.Look>(speaker["figure"], ignoreCase: true, out var look)
                ? look
                : throw speaker.Origin.Error($"The figure is one of {string.Join(", ", Enum.GetNames<DialogSpecial.Look>())}.");
        }

        var cues = tables.Rows<CriTableData>().ToLookup(row => row.CueName, row => row.ID);
        foreach (var cue in cues)
            book.Sounds[cue.Key] = cue.First();
        foreach (var cue in List("cues"))
        {
            book.Sounds[cue["key"]] = cues.Contains(cue["cue"])
                ? cues[cue["cue"]].First()
                : throw cue.Origin.Error($"There is no cue {cue["cue"]}.");
        }

        List("backgrounds").ForEach(background => book.Backgrounds[background["key"]] = int.Parse(background["id"]));
        book.Figures.UnionWith(Outline.Parse(files[Figures].ReadText(), Figures).Children.Select(row => row.Words[1].Text));
        return book;

        void AddCast(string list, int first)
        {
            foreach (var (index, one) in List(list).Index())
            {
                var figure = "cast_" + one["key"];
                var isDrawn = files.ContainsKey($"{StoryArtStep.CastFolder}/{figure}.svg");
                AddRole(first + index, one).roleImgPath = isDrawn ? figure : "";
            }
        }

        List<WritersList.Entry> List(string name) => WritersList.Read(files[$"world/{name}.tsv"]);

        DialogRoleInfoData AddRole(int id, WritersList.Entry entry) =>
            book.Roles[entry["key"]] = new() { ID = id, dialogRoleName = entry["name"], latinName = entry["english"] };
    }
}
