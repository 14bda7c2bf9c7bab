using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>One row of an installer: what is found under which contract, how it is made, how long it lives.</summary>
public sealed class Binding
{
    internal Binding() { }

    public Binding To<T>() => throw new NotImplementedException();
    public Binding AsObject() => throw new NotImplementedException();

    /// <summary>On a new scene object of its own.</summary>
    public Binding AsComponent() => throw new NotImplementedException();

    /// <summary>As <see cref="AsComponent"/>, below the context's child of that name.</summary>
    public Binding AsComponentUnder(string childName) => throw new NotImplementedException();
    public Binding AsTemplate(ITemplate template) => throw new NotImplementedException();
    public Binding AsResourceTemplate(string path) => throw new NotImplementedException();
    public Binding AsInstance(object value) => throw new NotImplementedException();

    /// <summary>What is already bound under another contract.</summary>
    public Binding AsResolve<T>() => throw new NotImplementedException();

    /// <summary>Called on each request.</summary>
    public Binding AsMethod<T>(Func<Container, T> make) => throw new NotImplementedException();
    public Binding AsFactory<TArg, T>() => throw new NotImplementedException();

    public Binding Single() => throw new NotImplementedException();
    public Binding PerUse() => throw new NotImplementedException();

    /// <summary>Made when the context starts, whether or not anybody asks.</summary>
    public Binding Eager() => throw new NotImplementedException();
    public Binding Lazy() => throw new NotImplementedException();
    public Binding Id(object id) => throw new NotImplementedException();

    /// <summary>Only for receivers of this class; several calls name several classes.</summary>
    public Binding OnlyInto<T>() => throw new NotImplementedException();

    /// <summary>Extra values for the constructor or the injected fields, matched by type.</summary>
    public Binding Arguments(params object[] values) => throw new NotImplementedException();

    /// <summary>Lower groups are disposed first.</summary>
    public Binding DisposeOrder(int group) => throw new NotImplementedException();
}
