using BrindleCove.ContentTools.Build;

// build    makes the bundles whose sources have changed
switch (args)
{
    case ["build"]:
        return ContentBuild.OfThisRepository(Console.WriteLine).Run() == 0 ? 0 : 1;
    default:
        Console.Error.WriteLine("Say what to do: build");
        return 1;
}
