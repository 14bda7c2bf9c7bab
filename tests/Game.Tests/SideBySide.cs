using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("BrindleCove.Game.Tests." + nameof(BrindleCove.Game.Tests.SideBySide), "BrindleCove.Game.Tests")]

namespace BrindleCove.Game.Tests;

/// <summary>
/// Every case runs beside all others, also beside those of its own class: each has a game of its own, and the longest classes would
/// else be played to their end by a single core.
/// </summary>
public sealed class SideBySide(IMessageSink log) : XunitTestFramework(log)
{
    protected override ITestFrameworkDiscoverer CreateDiscoverer(IAssemblyInfo assembly) =>
        new Discoverer(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Discoverer(IAssemblyInfo assembly, ISourceInformationProvider sources, IMessageSink log)
        : XunitTestFrameworkDiscoverer(assembly, sources, log)
    {
        protected override bool FindTestsForMethod(
            ITestMethod testMethod, bool includeSourceInformation, IMessageBus messageBus,
            ITestFrameworkDiscoveryOptions discoveryOptions) =>
            base.FindTestsForMethod(testMethod, includeSourceInformation,
                new Separator(messageBus, discoveryOptions, DiagnosticMessageSink), discoveryOptions);
    }

    /// <summary>Gives each case that is found a collection of its own, for only collections run side by side.</summary>
    private sealed class Separator(IMessageBus found, ITestFrameworkDiscoveryOptions options, IMessageSink log) : IMessageBus
    {
        public bool QueueMessage(IMessageSinkMessage message) => found.QueueMessage(
            message is TestCaseDiscoveryMessage { TestCase: XunitTestCase known } && known.GetType() == typeof(XunitTestCase)
                ? new TestCaseDiscoveryMessage(Apart(known))
                : message);

        public void Dispose() { } // whoever gave it goes on using it

        private CaseApart Apart(XunitTestCase known)
        {
            var (method, group) = (known.TestMethod, known.TestMethod.TestClass.TestCollection);
            var collection =
                new TestCollection(group.TestAssembly, group.CollectionDefinition, $"{method.TestClass.Class.Name}:{known.UniqueID}");
            var alone = new TestMethod(new TestClass(collection, method.TestClass.Class), method.Method);
            return new(log, options.MethodDisplayOrDefault(), options.MethodDisplayOptionsOrDefault(), alone,
                known.TestMethodArguments)
            { SourceInformation = known.SourceInformation };
        }
    }
}

/// <summary>Between looking for tests and running them, a usual case forgets its collection if it has no arguments.</summary>
public sealed class CaseApart : XunitTestCase
{
    [Obsolete("Only for whoever reads it again")]
    public CaseApart() { }

    public CaseApart(IMessageSink log, TestMethodDisplay display, TestMethodDisplayOptions displayOptions, ITestMethod method,
        object[] arguments)
        : base(log, display, displayOptions, method, arguments) { }
}
