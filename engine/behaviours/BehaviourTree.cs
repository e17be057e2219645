/*
 * Turns the outline of a tree into task objects. Read keeps the outline and builds it once as a
 * check, and a TreeRunner calls Instantiate when the tree is assigned to it, so each runner gets
 * its own tasks and variables. Build goes down the outline depth first: it picks the class, checks
 * the number of children, and fills the settings before it builds the children. Trees share
 * nothing but the cache of task types.
 */
namespace Tideward.Engine.Behaviours;

/// <summary>A tree of tasks as it is written, shared by all runners. See engine/behaviours/README.md.</summary>
[AssetKind(".tree", ManyPerFile = true)]
public sealed class BehaviourTree : Asset
{
    private static readonly Dictionary<string, Type> TaskTypes = [];

    private readonly Outline outline;

    private BehaviourTree(Outline outline) => this.outline = outline;

    public static BehaviourTree Read(AssetSource source)
    {
        var tree = new BehaviourTree(source.Outline);
        // Building it once finds every mistake at loading, and so in the content build.
        tree.Instantiate(runner: null!);
        return tree;
    }

    /// <summary>Copies of its tasks with their settings, for reading only.</summary>
    public IEnumerable<TreeTask> ListTasks()
    {
        // A fresh build without a runner, so Node fails on these tasks. Each task comes before its
        // children.
        return From(Instantiate(runner: null!).Root);

        static IEnumerable<TreeTask> From(TreeTask task) => task.Children.SelectMany(From).Prepend(task);
    }

    internal TreeInstance Instantiate(TreeRunner runner)
    {
        if (outline.Children is not [var root])
            throw outline.Error("A tree has exactly one task at its root.");
        var instance = new TreeInstance(this, runner);
        instance.Root = Build(root, instance);
        // Variables are entered only as Build meets their use, so this check has to follow it.
        foreach (var (name, value) in outline.Settings)
        {
            if (!instance.Variables.ContainsKey(name))
                throw value.Origin.Error($"No task uses the variable \"{name}\".");
        }

        return instance;
    }

    private TreeTask Build(Outline line, TreeInstance instance)
    {
        var type = TaskTypeOf(line);
        var task = (TreeTask)Activator.CreateInstance(type)!;
        CheckShape(task, line);
        task.Instance = instance;
        foreach (var setting in line.Settings)
        {
            var member = Member.Require(type, setting);
            member.Set(task, ReadParameter(setting.Value, member.Type, instance));
        }

        // A leaf keeps its empty default array, and the loop below does nothing.
        if (line.Children.Count > 0)
            task.Children = new TreeTask[line.Children.Count];
        for (var i = 0; i < task.Children.Length; i++)
            task.Children[i] = Build(line.Children[i], instance);
        return task;
    }

    private static Type TaskTypeOf(Outline line)
    {
        lock (TaskTypes)
        {
            // The name as written wins over the name with "Task" added. An unknown name throws
            // before the assignment, so it is not cached.
            return TaskTypes.GetValueOrDefault(line.Name) ?? (TaskTypes[line.Name] =
                TypeCatalog.Find(line.Name, typeof(TreeTask)) ?? TypeCatalog.Find(line.Name + "Task", typeof(TreeTask))
                ?? throw line.Error($"There is no task \"{line.Name}\"."));
        }
    }

    private static void CheckShape(TreeTask task, Outline line)
    {
        var (fits, rule) = task switch
        {
            SerialTask or ParallelTask => (line.Children.Count > 0, "at least one task"),
            DecoratorTask => (line.Children.Count == 1, "exactly one task"),
            _ => (line.Children.Count == 0, "no task"),
        };
        if (!fits)
            throw line.Error($"\"{line.Name}\" takes {rule} below it.");
        if (line.Words.Count > 1)
            throw line.Error("A task takes key=value settings only.");
    }

    private object? ReadParameter(OutlineValue value, Type type, TreeInstance instance)
    {
        var isShared = type.IsSubclassOf(typeof(Shared));
        // "$sight" gives the name "sight". Only a bare word is taken as a variable.
        if (value is not { Kind: ValueKind.Word, Text: ['$', .. var name] })
            return isShared ? ReadShared(value, type) : OutlineValues.Read(value, type);
        if (!isShared)
            throw value.Origin.Error($"This parameter takes a plain value, not the variable \"{name}\".");

        // The first use creates the variable with that parameter's type, and later uses get the
        // same object, which is how tasks share it. After range=$sight on a Shared<float>, a
        // Shared<int> bound to $sight fails below.
        if (!instance.Variables.TryGetValue(name, out var variable))
        {
            var first = FirstValueOf(name) ?? throw value.Origin.Error($"The tree's top line has no variable \"{name}\".");
            instance.Variables[name] = variable = ReadShared(first, type);
        }

        return variable.GetType() == type ? variable : throw value.Origin.Error($"\"{name}\" is used with two different types.");
    }

    private OutlineValue? FirstValueOf(string variable) => outline.Settings.Find(setting => setting.Key == variable).Value;

    private static Shared ReadShared(OutlineValue value, Type type)
    {
        var shared = (Shared)Activator.CreateInstance(type)!;
        // For Shared<float> the text is read as a float. Boxed is used because the type is known
        // only at run time.
        shared.Boxed = OutlineValues.Read(value, type.GenericTypeArguments[0]);
        return shared;
    }
}
