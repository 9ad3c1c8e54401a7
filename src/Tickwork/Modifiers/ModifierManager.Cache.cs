/*
 * Indexes modifiers by what they change, so that applying them needs a lookup and not a search
 * through all registrations. Add files a modifier under the ids and category types of its lines,
 * and AddModifiable does the same from the other side when an id becomes known after the modifier.
 * Gather then turns the list for one id and type into single lines in order of priority, which
 * ModifierManager applies. Lines must have been through Init before Add, because they are filed by
 * the type of their category.
 */
namespace Tickwork;

public partial class ModifierManager
{
    /// <summary>A line that is about to be applied, and the modifier whose level it takes.</summary>
    protected readonly record struct GatheredLine(IModifierData Line, IModifierCategoryData Category, IModifier Modifier);

    /// <summary>Which modifiers concern which modifiable, worked out at registration and not at every use.</summary>
    protected sealed class ModifierCache(IEventManager eventManager)
    {
        /// <summary>
        /// Modifiable id, then the exact type of the category, then the modifiers. An id has an
        /// entry here only once AddModifiable has seen it, which is how a known id is told from an
        /// unknown one.
        /// </summary>
        private readonly Dictionary<string, Dictionary<Type, List<IModifier>>> _modifierLookup = [];
        /// <summary>
        /// Also holds ids that are not known yet, and leaves out lines that affect everything.
        /// </summary>
        private readonly Dictionary<string, List<IModifier>> _uniqueModifierLookup = [];
        /// <summary>
        /// Kept in order of registration and without duplicates; AddModifiable goes through it to
        /// serve ids that arrive late.
        /// </summary>
        private readonly List<IModifier> _modifiers = [];

        public IReadOnlyList<IModifier> All => _modifiers;

        /// <summary>The modifiers with a line that names the id itself.</summary>
        public IReadOnlyList<IModifier>? Naming(string id) => _uniqueModifierLookup.GetValueOrDefault(id);

        /// <summary>The modifiers with a line of this kind of category that names the id or affects everything.</summary>
        public IReadOnlyList<IModifier> Affecting(string id, Type kind) =>
            (IReadOnlyList<IModifier>?)_modifierLookup.GetValueOrDefault(id)?.GetValueOrDefault(kind) ?? [];

        public void Clear()
        {
            _modifierLookup.Clear();
            _uniqueModifierLookup.Clear();
            _modifiers.Clear();
        }

        public void Add(IModifier modifier)
        {
            // Listed before its lines are filed, so a line whose target is unknown can still be
            // found when that target arrives.
            AddOnce(_modifiers, modifier);
            foreach (var line in modifier.modifierDataCollection.modifierDatas)
            {
                if (line.affectAll)
                    AddToEveryModifiable(line, modifier);
                else
                    AddToNamedModifiable(line, modifier);
            }
        }

        public void Remove(IModifier modifier)
        {
            _modifiers.Remove(modifier);
            // One removal for each list is enough, since AddOnce lets a modifier into a list only
            // once. Emptied lists stay, so the ids remain known.
            foreach (var list in _modifierLookup.Values.SelectMany(kinds => kinds.Values).Concat(_uniqueModifierLookup.Values))
                list.Remove(modifier);
        }

        /// <summary>Records may arrive late: the lines that were waiting for this one take effect now.</summary>
        public void AddModifiable(string id)
        {
            Dictionary<Type, List<IModifier>> kinds = [];
            // An id that is already known keeps its lists, which Add has kept up to date.
            if (!_modifierLookup.TryAdd(id, kinds))
                return;

            // A line may have named the id earlier and made this list already; then it must stay
            // as it is.
            _uniqueModifierLookup.TryAdd(id, []);
            foreach (var modifier in _modifiers)
            {
                // Picks up lines that affect everything as well as those that name the id, because
                // Add could file neither under an id it did not know.
                foreach (var line in modifier.modifierDataCollection.modifierDatas.Where(line => Concerns(line, id)))
                    AddByKind(kinds, line, modifier);
            }
        }

        /// <summary>Fills <paramref name="ordered"/> with the lines to apply. One that modifiers share counts once.</summary>
        public void Gather(string id, Type kind, List<GatheredLine> ordered)
        {
            var modifiers = Affecting(id, kind);
            for (var i = 0; i < modifiers.Count; i++)
            {
                foreach (var line in modifiers[i].modifierDataCollection.modifierDatas)
                {
                    // The type must match exactly: a line whose category is a subclass of the kind
                    // is passed over, as is one without a category.
                    if (line.modifierCategoryData is not { } category || category.GetType() != kind)
                        continue;
                    // A listed modifier may also carry lines for other targets. With one line for
                    // "a" and one for "b", both of the same kind, a call for "a" takes only the
                    // first.
                    if (Concerns(line, id) && !Holds(ordered, line))
                        ModifierMath.Insert(ordered, new(line, category, modifiers[i]), static entry => entry.Category.priority);
                }
            }
        }

        /// <summary>The same for every line of the modifiers that are listed for the id, of whatever kind and target.</summary>
        public void Gather(string id, List<GatheredLine> ordered)
        {
            // A modifier with lines of two kinds is listed twice for the id, so its lines come up
            // twice and Holds drops the second round.
            foreach (var modifier in _modifierLookup.GetValueOrDefault(id)?.Values.SelectMany(listed => listed) ?? [])
            {
                foreach (var line in modifier.modifierDataCollection.modifierDatas)
                {
                    if (line.modifierCategoryData is { } category && !Holds(ordered, line))
                        ModifierMath.Insert(ordered, new(line, category, modifier), static entry => entry.Category.priority);
                }
            }
        }

        private static bool Concerns(IModifierData line, string id) => line.affectAll || line.modifiableId == id;

        private static bool Holds(List<GatheredLine> gathered, IModifierData line)
        {
            foreach (var entry in gathered)
            {
                if (entry.Line.Equals(line))
                    return true;
            }
            return false;
        }

        private static void AddByKind(Dictionary<Type, List<IModifier>> kinds, IModifierData line, IModifier modifier)
        {
            // A line without a category is not filed under any kind and so is never gathered.
            if (line.modifierCategoryData is { } category)
                AddOnce(ListOf(kinds, category.GetType()), modifier);
        }

        private static List<IModifier> ListOf<TKey>(Dictionary<TKey, List<IModifier>> lists, TKey key) where TKey : notnull =>
            lists.TryGetValue(key, out var list) ? list : lists[key] = [];

        private static void AddOnce(List<IModifier> list, IModifier modifier)
        {
            if (!list.Contains(modifier))
                list.Add(modifier);
        }

        private void AddToEveryModifiable(IModifierData line, IModifier modifier)
        {
            // Reaches only the ids known at this moment; AddModifiable adds the line to later
            // ones.
            foreach (var kinds in _modifierLookup.Values)
                AddByKind(kinds, line, modifier);
        }

        private void AddToNamedModifiable(IModifierData line, IModifier modifier)
        {
            var id = line.modifiableId ?? "";
            // Done before the check below, so Naming finds the modifier even while its target is
            // unknown.
            AddOnce(ListOf(_uniqueModifierLookup, id), modifier);
            if (_modifierLookup.TryGetValue(id, out var kinds))
            {
                AddByKind(kinds, line, modifier);
                return;
            }

            // Only reported, not thrown: the modifier stays registered and its other lines are
            // still filed.
            eventManager.Report(this, new DataNotFoundException(
                $"The IModifierData has affectAll[{line.affectAll}] and the modifiableId [{id}] is not found in the " +
                "modifierCache. Recheck the IModifierData"));
        }
    }
}
