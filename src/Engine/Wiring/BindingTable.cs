namespace BrindleCove.Engine.Wiring;

/// <summary>The bindings of one container, by contract and in their order.</summary>
internal sealed class BindingTable
{
    private readonly List<Binding> _all = [];
    private readonly Dictionary<Type, List<Binding>> _byContract = [];
    private readonly HashSet<Type> _taken = [];

    public IReadOnlyList<Binding> All => _all;

    /// <summary>
    /// Whoever is bound to the contract afterwards is found only under the first type that they are bound to, unless that is taken, too;
    /// and made only for who asks for that.
    /// </summary>
    public Binding AddInstead(Type contract, Type type)
    {
        var binding = Add([type, contract]);
        _taken.Add(contract);
        return binding;
    }

    public Binding Add(Type[] contracts)
    {
        var binding = new Binding(contracts, _all.Count) { IsReplaced = contracts.Any(_taken.Contains) };
        _all.Add(binding);
        if (binding.IsReplaced) contracts = [.. contracts.Where(contract => contract == binding.Type && !_taken.Contains(contract))];
        foreach (var contract in contracts)
        {
            if (!_byContract.TryGetValue(contract, out var bindings)) _byContract.Add(contract, bindings = []);
            bindings.Add(binding);
        }

        return binding;
    }

    /// <summary>None: nothing was ever bound to the contract.</summary>
    public List<Binding>? FindAll(Request request) =>
        _byContract.TryGetValue(request.Contract, out var bindings) ? bindings.FindAll(binding => binding.Fits(request)) : null;

    /// <summary>Something was bound to the contract, for whomever.</summary>
    public bool Knows(Type contract) => _byContract.ContainsKey(contract);

    /// <summary>Nothing else was ever bound to the contract.</summary>
    public bool IsOnly(Binding binding, Type contract) => _byContract[contract] is [var only] && only == binding;

    /// <summary>The only binding that fits, null if there is none.</summary>
    public Binding? Find(Request request)
    {
        if (!_byContract.TryGetValue(request.Contract, out var bindings)) return null;
        Binding? found = null;
        foreach (var binding in bindings)
        {
            if (!binding.Fits(request)) continue;
            if (found != null)
            {
                throw new InvalidOperationException($"{request.Receiver?.Name ?? "Somebody"} asks for one {request.Contract.Name}, "
                    + $"but {found.Type.Name} and {binding.Type.Name} are bound to it");
            }

            found = binding;
        }

        return found;
    }
}
