/*
 * Reports null tests that miss destroyed engine objects. For each compilation that knows
 * Engine.EngineObject, Initialize registers two checks: Check looks at the null operators and
 * patterns, CheckDoubled at a pattern followed by a comparison with null. Both strip implicit
 * conversions with Bare and ask IsOrDerivesFrom whether the static type is an engine object. They
 * keep no state of their own, which matters because they may run at the same time.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Engine.Analyzers;

/// <summary>
/// A destroyed engine object equals null, but only <c>==</c> and <c>!=</c> know it. This finds what would take
/// a destroyed one for existing: <c>?.</c>, <c>??</c>, <c>??=</c>, <c>is null</c> and <c>is not null</c>. After <c>Alive</c>, which
/// knows it too, all of them are fine, and <c>is { } x &amp;&amp; x != null</c> is that in more words.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedEqualsNullAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor rule = new(
        "ENGINE001",
        "A destroyed object is taken for existing",
        "'{0}' does not see that this {1} may have been destroyed; ask its Alive, or compare with == or !=",
        "Engine",
        DiagnosticSeverity.Error,
        true);

    private static readonly DiagnosticDescriptor doubled = new(
        "ENGINE002", "An object is asked twice whether it exists", "'{0}' and then '!= null': ask Alive once", "Engine",
        DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(rule, doubled);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // Without the engine's base type there is nothing to find, so no check is registered
            // and such a compilation costs almost nothing.
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is not { } engineObject)
                return;
            start.RegisterOperationAction(
                operation => Check(operation, engineObject),
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.IsPattern);
            start.RegisterOperationAction(operation => CheckDoubled(operation, engineObject), OperationKind.Binary);
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // Picks the operand that is tested for null and the sign to name in the message. A pattern
        // without a null test, such as "is { } x", falls to the last case and is not reported
        // here.
        var (tested, sign) = context.Operation switch
        {
            IConditionalAccessOperation access => (access.Operation, "?."),
            ICoalesceOperation coalesce => (coalesce.Value, "??"),
            ICoalesceAssignmentOperation assignment => (assignment.Target, "??="),
            IIsPatternOperation test when NullTestOf(test.Pattern) is { } found => (test.Value, found),
            _ => (null, ""),
        };
        if (tested is null)
            return;
        // An implicit conversion, to object for example, would hide the engine type from the check
        // of tested.Type below.
        tested = Bare(tested);
        // Goes by the property's name alone, whatever type declares it.
        if (tested is IPropertyReferenceOperation { Property.Name: "Alive" })
            return;
        if (tested.Type is { } type && IsOrDerivesFrom(type, engineObject))
            context.ReportDiagnostic(Diagnostic.Create(rule, context.Operation.Syntax.GetLocation(), sign, type.Name));
    }

    /// <summary>Finds <c>is { } x &amp;&amp; x != null</c>, where <c>x</c> is an engine object.</summary>
    private static void CheckDoubled(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // "a && b && c" is parsed as "(a && b) && c", so the comparison is the right operand and
        // the pattern the last part of the left one. Null must stand on the right of "!=", and the
        // compared local must be the very one that the pattern declares.
        if (context.Operation is IBinaryOperation
            {
                OperatorKind: BinaryOperatorKind.ConditionalAnd,
                LeftOperand: var before,
                RightOperand: IBinaryOperation
                {
                    OperatorKind: BinaryOperatorKind.NotEquals, LeftOperand: var compared,
                    RightOperand: var other
                },
            }
            && Bare(other).ConstantValue is { HasValue: true, Value: null }
            && Bare(compared) is ILocalReferenceOperation { Local: var local } && IsOrDerivesFrom(local.Type, engineObject)
            && LastOf(before) is IIsPatternOperation { Pattern: IRecursivePatternOperation { DeclaredSymbol: { } found } test }
            && SymbolEqualityComparer.Default.Equals(found, local))
            context.ReportDiagnostic(Diagnostic.Create(doubled, context.Operation.Syntax.GetLocation(), "is " + test.Syntax));
    }

    /// <summary>
    /// In "a &amp;&amp; o is { } x &amp;&amp; x != null" the left operand is "a &amp;&amp; o is { }
    /// x"; following the right operands leads to the pattern.
    /// </summary>
    private static IOperation LastOf(IOperation operation) =>
        operation is IBinaryOperation { OperatorKind: BinaryOperatorKind.ConditionalAnd } both ? LastOf(both.RightOperand) : operation;

    /// <summary>
    /// Calls itself because conversions can be nested. Casts written in the code are not implicit
    /// and stay.
    /// </summary>
    private static IOperation Bare(IOperation operation) =>
        operation is IConversionOperation { IsImplicit: true } conversion ? Bare(conversion.Operand) : operation;

    /// <summary>
    /// Gives the words for the message, or null when the pattern has no null test. It looks into
    /// combined patterns, left side first: "not null and Door" gives "is not null" from its left
    /// side.
    /// </summary>
    private static string? NullTestOf(IPatternOperation pattern) => pattern switch
    {
        IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } => "is null",
        INegatedPatternOperation negated when NullTestOf(negated.Pattern) is not null => "is not null",
        IBinaryPatternOperation either => NullTestOf(either.LeftPattern) ?? NullTestOf(either.RightPattern),
        _ => null,
    };

    private static bool IsOrDerivesFrom(ITypeSymbol type, INamedTypeSymbol engineObject)
    {
        // A type parameter has no base type to walk along, so its constraints are asked instead. A
        // constraint may be a type parameter itself: with T : U and U : EngineObject, T is found
        // through U.
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (var constraint in parameter.ConstraintTypes)
            {
                if (IsOrDerivesFrom(constraint, engineObject))
                    return true;
            }

            return false;
        }

        // Starts at the type itself, so EngineObject counts too. An interface has no base type and
        // is not found, even if engine objects implement it.
        for (var at = type; at is not null; at = at.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(at, engineObject))
                return true;
        }

        return false;
    }
}
