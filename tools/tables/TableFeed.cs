namespace Tideward.Tools;

/// <summary>
/// Makes rows or texts from sources that are not table files. The build finds every class of this kind by itself.
/// </summary>
public abstract class TableFeed
{
    public abstract IReadOnlyList<SourceFile> Inputs(SourceTree sources);

    public abstract void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables);
}
